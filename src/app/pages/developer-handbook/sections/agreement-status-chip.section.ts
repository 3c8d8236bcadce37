import { Component } from '@angular/core';
import { SharedModule } from '@shared/shared.module';
import { acceptedStatuses } from '../demo-data';

@Component({
  selector: 'app-agreement-status-chip-section',
  imports: [SharedModule],
  template: `
    <p>The agreement status chip is global: use it wherever the status of an agreement shows.</p>
    <ol>
      <li>Add <code>app-agreement-status-chip</code> where it is to show.</li>
      <li>It needs one input only, <code>agreementStatus</code>: the status of the agreement.</li>
    </ol>
    <p>Here is an example of this component:</p>
    <div class="chips example">
      @for (status of statuses; track status) {
        <app-agreement-status-chip [agreementStatus]="status" />
      }
    </div>
  `,
  styles: `
    .chips {
      display: flex;
      flex-wrap: wrap;
      gap: 0.5rem;
    }
  `,
})
export default class AgreementStatusChipSection {
  protected readonly statuses = acceptedStatuses;
}
