import { Component, inject } from '@angular/core';
import { SharedModule } from '@shared/shared.module';
import { kitPopover } from '../addresses';
import { DeveloperHandbookComponent } from '../developer-handbook.component';

@Component({
  selector: 'app-confirmation-popover-section',
  imports: [SharedModule],
  template: `
    <p>
      The base page can show confirmation popovers: in a page that extends <code>BasePage</code>, call
      <code>showConfirmationPopover()</code>.
    </p>
    <p>It wraps the <a [href]="kitPopover" target="_blank" rel="noopener">popover of the control kit</a>.</p>
    <zelvo-button category="purple-500" (onClick)="page.confirmationPopover()"
      >Show Sample Confirmation Popover</zelvo-button
    >
  `,
})
export default class ConfirmationPopoverSection {
  protected readonly page = inject(DeveloperHandbookComponent);
  protected readonly kitPopover = kitPopover;
}
