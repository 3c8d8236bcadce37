import { Component, computed, input } from '@angular/core';
import { PHONE_NUMBER_REGEX } from './phone-patterns';

const numbers = new RegExp(`${PHONE_NUMBER_REGEX.source}|\\*{4} \\*{3} \\*{3}`, 'g');

/** What people have typed: each phone number in it, also a hidden one, stays on one line. */
@Component({
  selector: 'app-text-with-phone-numbers',
  template: `
    @for (part of parts(); track $index) {
      <span [class.figures]="$odd">{{ part }}</span>
    }
  `,
})
export class TextWithPhoneNumbersComponent {
  readonly text = input<string | null>();

  /** By turns what is no number, and a number. */
  protected readonly parts = computed(() => {
    const text = this.text() ?? '';
    const parts: string[] = [];
    let end = 0;
    for (const { 0: number, index } of text.matchAll(numbers)) {
      parts.push(text.slice(end, index), number);
      end = index + number.length;
    }
    return [...parts, text.slice(end)];
  });
}
