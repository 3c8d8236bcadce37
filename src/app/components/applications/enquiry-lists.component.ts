import { Component, input, output } from '@angular/core';
import { IonIcon } from '@shared/icons/icon.component';

export interface EnquiryList {
  path: string;
  heading: string;
  line?: string;
}

/** Rows that lead to the lists of enquiries. */
@Component({
  selector: 'app-enquiry-lists',
  imports: [IonIcon],
  template: `
    @for (list of lists(); track list.path) {
      <button type="button" (click)="open.emit(list.path)">
        <span>
          <strong>{{ list.heading }}</strong>
          @if (list.line) {
            <span class="line">{{ list.line }}</span>
          }
        </span>
        <ion-icon name="zv-arrow-ios-forward" aria-hidden="true" />
      </button>
    }
  `,
  styles: `
    :host {
      display: grid;
      gap: 0.75rem;
    }
    button {
      display: flex;
      gap: 0.75rem;
      align-items: center;
      justify-content: space-between;
      min-height: 4rem;
      padding: 0.75rem 1rem;
      border: 0;
      border-radius: 0.5rem;
      background: var(--zv-white-0);
      box-shadow: var(--shadow-light-40);
      color: var(--zv-grey-500);
      font: inherit;
      text-align: start;
      cursor: pointer;
    }
    strong {
      display: block;
      color: var(--zv-purple-500);
      font-size: 1.125rem;
    }
    .line {
      display: block;
      margin-top: 0.25rem;
    }
    ion-icon {
      flex: none;
      color: var(--zv-purple-500);
      font-size: 1.25rem;
    }
  `,
})
export class EnquiryListsComponent {
  readonly lists = input.required<EnquiryList[]>();
  readonly open = output<string>();
}
