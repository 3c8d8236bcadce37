import { Component } from '@angular/core';
import { AppConfig } from '@core/config/app-config';
import { ButtonComponent } from '@shared/button/button.component';
import { IonIcon } from '@shared/icons/icon.component';
import { OpenLinkButtonDirective } from '@shared/open-link/open-link-button.directive';
import { TrainingStepComponent } from '../training-step.component';
import { injectTraining, wcc } from '../trainings';

/** What to do about an incident, or the first behaviours of the code. */
@Component({
  selector: 'app-step-3',
  imports: [ButtonComponent, IonIcon, OpenLinkButtonDirective, TrainingStepComponent],
  templateUrl: './step3.component.html',
  styleUrl: '../training-content.scss',
})
export class Step3Component {
  protected readonly training = injectTraining();
  protected readonly heading = this.training.isSirs
    ? 'To assist your client’s HCP provider to meet their obligations under SIRS, you need to be able to:'
    : wcc.title;
  protected readonly support = AppConfig.support;
  /** It may break before the @ only. */
  protected readonly email = AppConfig.support.trustAndSafetyEmail.split(/(?=@)/);
  protected readonly incidents = { ctaLink: `${AppConfig.links.website}/report-an-incident` };
  protected readonly scheme = { ctaLink: `${AppConfig.links.agedCareCommission}/sirs` };
}
