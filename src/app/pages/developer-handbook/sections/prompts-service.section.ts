/*
 * Documents the two confirmation methods and offers a button for each. The section only passes a
 * word for the wanted kind to the handbook page, whose showConfirmationAlert does the rest.
 */
import { Component, inject } from '@angular/core';
import { SharedModule } from '@shared/shared.module';
import { DeveloperHandbookComponent } from '../developer-handbook.component';

@Component({
  selector: 'app-prompts-service-section',
  imports: [SharedModule],
  template: `
    <p><code>PromptsService</code> shows prompts anywhere in the app.</p>
    <p>To use it, import <strong>PromptsService</strong> and inject it.</p>
    <p>This service currently has 2 public methods</p>
    <ul>
      <li>
        <code>showBasicConfirmAlert(message, okHandler, backdropDismiss = true)</code>: shows the plain confirmation.
      </li>
      <li><code>showConfirmAlert(options: AlertOptions)</code>: shows a confirmation of your own making.</li>
    </ul>
    <h3 class="h4">Usage example</h3>
    <p>Confirmation alert (see the console's info for what the handlers write)</p>
    <zelvo-button category="purple-500" (onClick)="page.showConfirmationAlert('basic')"
      >Show basic confirm alert</zelvo-button
    >
    <zelvo-button category="purple-500" (onClick)="page.showConfirmationAlert('custom')"
      >Show customize confirm alert</zelvo-button
    >
  `,
})
export default class PromptsServiceSection {
  /**
   * The page is the injected ancestor, not a new instance, so the handlers run on the handbook
   * that is on screen. With none above it, inject throws.
   */
  protected readonly page = inject(DeveloperHandbookComponent);
}
