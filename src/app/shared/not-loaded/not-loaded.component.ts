import { Component, input } from '@angular/core';
import { ButtonComponent } from '../button/button.component';

/** Stands in place of what could not be loaded. */
@Component({
  selector: 'app-not-loaded',
  imports: [ButtonComponent],
  template: `
    <p>{{ what() }} could not be loaded.</p>
    <zelvo-button category="outline" expand="block" (onClick)="refresh()()">Try again</zelvo-button>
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
  readonly what = input('This page');
  readonly refresh = input.required<() => Promise<void>>();
}
