/*
 * Demonstrates a dismiss button whose visibility state lives in the handbook page. The directive's
 * event goes to the page's dismiss, and the signal showDismissibleDemo decides which branch of the
 * template shows.
 */
import { Component, inject } from '@angular/core';
import { SharedModule } from '@shared/shared.module';
import { DeveloperHandbookComponent } from '../developer-handbook.component';

/**
 * Setting the signal to true brings the note back. As the branches are created and destroyed, the
 * button gets a fresh directive each time the note returns.
 */
@Component({
  selector: 'app-session-dismissible-section',
  imports: [SharedModule],
  template: `
    <h3>Description and Usage</h3>
    <p>
      A button with the directive <code>zelvoSessionDismissibleButton</code> makes any element or component dismissible.
    </p>
    <h3>Events</h3>
    <p><strong>onVisibilityToggle</strong>: pass a function that listens to the directive's event.</p>
    <h3>Example</h3>
    <p>The example follows the page's <code>showDismissibleDemo</code>.</p>
    <p>
      Current value of showDismissibleDemo is <code>{{ page.showDismissibleDemo() }}</code>.
    </p>
    @if (page.showDismissibleDemo()) {
      <div class="zelvo-note">
        <p>The button below carries <code>zelvoSessionDismissibleButton</code>.</p>
        <zelvo-button
          zelvoSessionDismissibleButton
          category="rounded"
          size="small"
          (onVisibilityToggle)="page.dismiss($event)"
          >Dismiss</zelvo-button
        >
      </div>
    } @else {
      <zelvo-button category="rounded" size="small" (onClick)="page.showDismissibleDemo.set(true)"
        >Show Sample</zelvo-button
      >
    }
  `,
})
export default class SessionDismissibleSection {
  /**
   * Injected from above, so the signal's value outlives this section as long as the page does.
   */
  protected readonly page = inject(DeveloperHandbookComponent);
}
