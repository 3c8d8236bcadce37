import { Component, inject, signal } from '@angular/core';
import { AppConfig, brandImage } from '@core/config/app-config';
import { OverlaysService } from '@core/overlays/overlays.service';
import { EducateSupportWorkerService, EducationTypeEnum } from '@domains/training/educate-support-worker.service';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { NavController } from '@ionic/angular/nav-controller';
import { ButtonComponent } from '@shared/button/button.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { IonIcon } from '@shared/icons/icon.component';
import { OpenLinkButtonDirective } from '@shared/open-link/open-link-button.directive';
import { StepFrame } from '@shared/step-frame/step-frame';
import { injectTraining, sirs, wcc } from './trainings';

const { agedCareCommission } = AppConfig.links;
const poster = 'sites/default/files/media/code_of_conduct_for_aged_care_worker_a3_poster.pdf';

/** The thanks after a training, and the way on to the other one where that is still to be done. */
@Component({
  selector: 'app-task-completed',
  imports: [ButtonComponent, HeadingComponent, IonFooter, IonIcon, IonToolbar, OpenLinkButtonDirective, StepFrame],
  templateUrl: './task-completed.component.html',
  styleUrls: ['./training-content.scss', './task-completed.component.scss'],
})
export class TaskCompletedComponent {
  private readonly educateSupportWorkerService = inject(EducateSupportWorkerService);
  private readonly navController = inject(NavController);
  private readonly overlays = inject(OverlaysService);

  protected readonly training = injectTraining();
  protected readonly other = this.training.isSirs
    ? { ...wcc, type: EducationTypeEnum.WCC, document: 'code_of_conduct' }
    : { ...sirs, type: EducationTypeEnum.SIRS, document: 'serious_incident_response_scheme' };
  protected readonly isShowingContinue = signal(false);
  protected readonly picture = brandImage('educate_sp_task_complete.svg');
  protected readonly scheme = { ctaLink: `${agedCareCommission}/sirs` };
  protected readonly poster = { ctaLink: `${agedCareCommission}/${poster}` };

  constructor() {
    void this.getPendingEducationTrainingTasks();
  }

  protected readonly close = async () => {
    this.educateSupportWorkerService.refresh();
    await this.navController.navigateBack('/tabs/home');
  };

  protected async continue(): Promise<void> {
    await this.navController.navigateForward(`/educate-support-worker/${this.other.type}/step1`);
  }

  private async getPendingEducationTrainingTasks(): Promise<void> {
    try {
      const documents = await this.overlays.busy('', () => this.educateSupportWorkerService.getExpiredDocuments());
      const isKnown = this.training.isSirs || this.training.isWcc;
      this.isShowingContinue.set(isKnown && documents.some(({ id }) => id === this.other.document));
    } catch (failure) {
      const text = 'Error while fetching pending training tasks. Please try again later.';
      await this.overlays.tellFailure(failure, text);
    }
  }
}
