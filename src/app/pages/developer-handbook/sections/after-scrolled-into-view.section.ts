import { Component, inject } from '@angular/core';
import { intersectionObserver } from '../addresses';
import { AfterScrolledIntoViewDirective } from '../after-scrolled-into-view.directive';
import { DeveloperHandbookComponent } from '../developer-handbook.component';

@Component({
  selector: 'app-after-scrolled-into-view-section',
  imports: [AfterScrolledIntoViewDirective],
  template: `
    <p>
      The directive <code>appAfterScrolledIntoView</code> emits an event when its element becomes visible in the
      viewport.
    </p>
    <p>
      It follows the element with the browser's
      <a [href]="documentation" target="_blank" rel="noopener">IntersectionObserver API</a>.
    </p>
    <h3>Example:</h3>
    <pre><code>{{ snippets.plain }}</code></pre>
    <h3>Example with custom inputs:</h3>
    <pre><code>{{ snippets.custom }}</code></pre>
    <h3>Input Parameters</h3>
    <p>
      <code>intersectionObserverOptions</code> (optional): the
      <a [href]="documentation + '/IntersectionObserver#options'" target="_blank" rel="noopener">observer's options</a>.
      By default the threshold is 0.9.
    </p>
    <h3>Output Parameters</h3>
    <p>
      <code>appAfterScrolledIntoView</code> (required): an empty event the first time that the element is scrolled into
      view, and nothing after that.
    </p>
    <h3>Notes</h3>
    <p>
      A directive that is destroyed and made anew emits again. An <code>&#64;if</code>, an <code>&#64;for</code> or
      leaving the page and coming back can cause that. Who wants no second event drops it.
    </p>
    <h3>Demo</h3>
    <div class="example" (appAfterScrolledIntoView)="page.callbackWhenElementIsVisible()">
      This block writes to the console the first time it is visible in the viewport.
    </div>
  `,
})
export default class AfterScrolledIntoViewSection {
  protected readonly page = inject(DeveloperHandbookComponent);
  protected readonly documentation = intersectionObserver;
  protected readonly snippets = {
    plain: `<div
  (appAfterScrolledIntoView)="done()"
></div>`,
    custom: `<div
  [intersectionObserverOptions]="{ threshold: 0.5 }"
  (appAfterScrolledIntoView)="done()"
></div>`,
  };
}
