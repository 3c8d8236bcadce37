import { Directive, input } from '@angular/core';

/** Lets only digits be typed, and no more of them than fit. Pasted text is left to the field's validators. */
@Directive({ selector: '[appMaxLength]', host: { '(beforeinput)': 'filter($event)' } })
export class MaxLengthDirective {
  readonly maxLength = input.required<number>();

  // The event before an input, since phones' keyboards on the screen name no keys in theirs.
  protected filter(event: InputEvent): void {
    if (event.inputType !== 'insertText' || !event.data) return;
    const { value, selectionStart, selectionEnd } = event.target as HTMLInputElement;
    // What is selected makes room for what is typed.
    const kept = value.length - ((selectionEnd ?? 0) - (selectionStart ?? 0));
    if (!/^\d+$/.test(event.data) || kept >= this.maxLength()) event.preventDefault();
  }
}
