import { Component, inject } from '@angular/core';
import { AppConfig } from '@core/config/app-config';
import { UtilityService } from '@core/overlays/utility.service';
import { ButtonComponent } from '@shared/button/button.component';
import { QuestionComponent } from '../question/question.component';
import { QuestionPage } from '../question/question.page';

const ndisManagement = [
  { id: 'Self Managed NDIS Funding', name: 'Self-managed' },
  { id: 'Plan Managed NDIS Funding', name: 'Plan-managed' },
  { id: 'Other', name: 'Other or not sure' },
];

@Component({
  selector: 'app-consumer-ndis',
  imports: [ButtonComponent, QuestionComponent],
  template: `
    <app-register-question [page]="this">
      <zelvo-button category="link" class="ion-padding-horizontal" icon="zv-info-line" (onClick)="openHelp()">
        How NDIS funding can be used on Zelvo
      </zelvo-button>
    </app-register-question>
  `,
})
export class ConsumerNdisComponent extends QuestionPage {
  private readonly utilityService = inject(UtilityService);

  readonly question = "How's your NDIS funding managed?";
  readonly options = ndisManagement;

  constructor() {
    super('ndis', 'consumer', 'consumer_profile_attributes.current_funding_source');
  }

  protected openHelp(): void {
    void this.utilityService.openExternalLink(
      `${AppConfig.links.website}/discover/ndis/how-do-i-manage-my-ndis-funding`,
    );
  }
}
