import { Component, input } from '@angular/core';

/** Short words side by side. */
@Component({
  selector: 'app-chip-list',
  template: `
    <ul>
      @for (entry of entries(); track $index) {
        <li>{{ entry.name }}</li>
      }
    </ul>
  `,
  styles: `
    ul {
      display: flex;
      flex-wrap: wrap;
      gap: 0.5rem;
      margin: 0 0 1rem;
      padding: 0;
      list-style: none;
    }
    li {
      margin: 0;
      padding: 0.25rem 0.75rem;
      border-radius: 1rem;
      background: var(--zv-grey-100);
    }
  `,
})
export class ChipListComponent {
  readonly entries = input.required<{ name?: string | null }[]>();
}
