/*
 * Shows a text cut to two lines, with a button to unfold it that appears only when something is
 * hidden. A new text or a resized window folds the note again, and the effect after rendering then
 * measures the paragraph to decide on the button.
 */
import { afterRenderEffect, Component, type ElementRef, input, linkedSignal, signal, viewChild } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ButtonComponent } from '@shared/button/button.component';
import { debounceTime, fromEvent } from 'rxjs';

/** Two lines of what somebody wrote, and the rest on demand. */
@Component({
  selector: 'app-shortened-note',
  imports: [ButtonComponent],
  template: `
    <p #paragraph [class.short]="shortenNotes()">{{ text() }}</p>
    @if (canToggle()) {
      <zelvo-button
        category="link"
        iconSlot="end"
        [icon]="shortenNotes() ? 'zv-chevron-down' : 'zv-chevron-up'"
        (onClick)="shortenNotes.set(!shortenNotes())"
        >{{ shortenNotes() ? 'Read more' : 'Read less' }}</zelvo-button
      >
    }
  `,
  styles: `
    p {
      margin: 0;
      overflow-wrap: anywhere;
      white-space: pre-line;
    }
    .short {
      display: -webkit-box;
      overflow: hidden;
      -webkit-box-orient: vertical;
      -webkit-line-clamp: 2;
    }
  `,
})
export class ShortenedNoteComponent {
  readonly text = input.required<string>();

  /**
   * The button may write to it, but a new text sets it back to true.
   */
  protected readonly shortenNotes = linkedSignal({ source: this.text, computation: () => true });
  protected readonly canToggle = signal(false);
  private readonly paragraph = viewChild.required<ElementRef<HTMLElement>>('paragraph');
  /**
   * Folding a note that is folded already changes no signal, so this count is what makes the
   * effect measure again after a resize.
   */
  private readonly resizes = signal(0);

  constructor() {
    fromEvent(window, 'resize')
      .pipe(debounceTime(50), takeUntilDestroyed())
      .subscribe(() => {
        this.shortenNotes.set(true);
        this.resizes.update(count => count + 1);
      });
    afterRenderEffect(() => {
      const text = this.text();
      this.resizes();
      // An unfolded paragraph hides nothing, so measuring it would take "Read less" away. The last
      // answer stands instead.
      if (!this.shortenNotes()) return;
      // With lines of 20 pixels, five lines give a scrollHeight of 100 against a clientHeight of
      // 40, so the button shows.
      const { clientHeight, scrollHeight } = this.paragraph().nativeElement;
      // Nothing has a height while its page is covered.
      this.canToggle.set(clientHeight ? scrollHeight > clientHeight : text.length > 100);
    });
  }
}
