import { Component, inject, input } from '@angular/core';
import { PageFocus } from '@core/overlays/page-focus.service';
import { ButtonComponent } from '../button/button.component';

/** Stands in place of what could not be loaded. */
@Component({
  selector: 'app-not-loaded',
  imports: [ButtonComponent],
  template: `
    <p>{{ what() }} could not be loaded.</p>
    <zelvo-button category="outline" expand="block" (onClick)="tryAgain()">Try again</zelvo-button>
  `,
  styles: `
    :host {
      display: block;
      padding: 1rem;
      border-radius: 0.5rem;
      background: var(--zv-cream-50);
    }
    p {
      margin: 0 0 0.5rem;
    }
  `,
})
export class NotLoadedComponent {
  private readonly pageFocus = inject(PageFocus);

  readonly what = input('This page');
  readonly refresh = input.required<() => Promise<void>>();

  protected tryAgain(): void {
    this.pageFocus.give(); // the button goes
    void this.refresh()();
  }
}
