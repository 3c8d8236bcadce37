import { NgTemplateOutlet } from '@angular/common';
import { Component, computed, input, type TemplateRef } from '@angular/core';
import { isDeepEqual } from '@core/util/equality';

/**
 * Draws a value with the screen's own template. Where a change is pending, what holds now and what would hold stand
 * together in a box; `now` is undefined while nothing is pending. In the box, the template learns what was `before`.
 */
@Component({
  selector: 'app-proposed-change',
  imports: [NgTemplateOutlet],
  template: `
    @if (isChanged()) {
      <dl>
        @for (row of rows(); track row.name) {
          <div [class.proposed]="$last">
            <dt>{{ row.name }}</dt>
            <dd>
              @if (isEmpty(row.value)) {
                None
              } @else {
                <ng-container
                  [ngTemplateOutlet]="template()"
                  [ngTemplateOutletContext]="{ $implicit: row.value, before: now() }"
                />
              }
            </dd>
          </div>
        }
      </dl>
    } @else if (!isEmpty(next())) {
      <ng-container [ngTemplateOutlet]="template()" [ngTemplateOutletContext]="{ $implicit: next() }" />
    }
  `,
  styles: `
    :host {
      display: contents;
    }
    dl {
      flex-basis: 100%;
      margin: 0.5rem 0 0.5rem calc(-1 * var(--icon-width, 0rem));
      overflow: hidden;
      border: 1px solid var(--zv-blue-300);
      border-radius: 0.5rem;
    }
    div {
      display: flex;
      flex-wrap: wrap;
      justify-content: space-between;
      gap: 0 1rem;
      align-items: baseline;
      padding: 0.625rem 0.75rem;
    }
    .proposed {
      border-top: 1px solid var(--zv-blue-300);
      background: var(--zv-blue-50);
    }
    dt {
      color: var(--zv-grey-400);
      font-weight: 600;
    }
    .proposed dt {
      color: inherit;
    }
    dd {
      display: contents;
      --time-align: end;
    }
  `,
})
export class ProposedChangeComponent {
  readonly now = input<unknown>();
  readonly next = input.required<unknown>();
  readonly template = input.required<TemplateRef<unknown>>();

  protected readonly isChanged = computed(() => {
    const [now, next] = [this.now(), this.next()];
    return now !== undefined && !(this.isEmpty(now) && this.isEmpty(next)) && !isDeepEqual(now, next);
  });
  protected readonly rows = computed(() => [
    { name: 'Now', value: this.now() },
    { name: 'If you accept', value: this.next() },
  ]);

  protected isEmpty(value: unknown): boolean {
    return !value || (Array.isArray(value) && !value.length);
  }
}
