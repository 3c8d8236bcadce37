import { Component, inject } from '@angular/core';
import { FormBuilder, ReactiveFormsModule, Validators } from '@angular/forms';
import { AppConfig } from '@core/config/app-config';
import { OverlaysService } from '@core/overlays/overlays.service';
import { EducateSupportWorkerService } from '@domains/training/educate-support-worker.service';
import { IonCheckbox } from '@ionic/angular/ion-checkbox';
import { NavController } from '@ionic/angular/nav-controller';
import { ButtonComponent } from '@shared/button/button.component';
import { IonIcon } from '@shared/icons/icon.component';
import { InputComponent } from '@shared/input/input.component';
import { OpenLinkButtonDirective } from '@shared/open-link/open-link-button.directive';
import { injectSubmitStep } from '@shared/step-frame/submit-step';
import { TrainingStepComponent } from '../training-step.component';
import { injectTraining } from '../trainings';

const { agedCareCommission } = AppConfig.links;
const codeGuidance = 'code-conduct-aged-care-guidance-aged-care-workers-and-governing-persons';

/** The last step: the worker acknowledges what the training taught. */
@Component({
  selector: 'app-step-6',
  imports: [
    ButtonComponent,
    InputComponent,
    IonCheckbox,
    IonIcon,
    OpenLinkButtonDirective,
    ReactiveFormsModule,
    TrainingStepComponent,
  ],
  templateUrl: './step6.component.html',
  styleUrl: '../training-content.scss',
})
export class Step6Component {
  private readonly educateSupportWorkerService = inject(EducateSupportWorkerService);
  private readonly navController = inject(NavController);
  private readonly overlays = inject(OverlaysService);
  private readonly submitStep = injectSubmitStep();

  protected readonly training = injectTraining();
  protected readonly form = inject(FormBuilder).nonNullable.group({
    isTaskCompleted: [false, Validators.requiredTrue],
  });
  protected readonly more = this.training.isSirs
    ? {
        lead: 'to learn more about SIRS, go to',
        text: 'Aged Care Quality and Safety Resources',
        link: { ctaLink: `${agedCareCommission}/sirs` },
      }
    : {
        lead: 'more information about the Code, refer to the',
        text: 'Guidance for aged care workers',
        link: { ctaLink: `${agedCareCommission}/resources/${codeGuidance}` },
      };

  protected onSubmit(): Promise<void> {
    const { educationType } = this.training;
    this.form.markAllAsTouched();
    return this.submitStep({
      check: () => this.form.valid,
      save: () => this.educateSupportWorkerService.taskComplete({ taskName: educationType }),
      then: () => this.navController.navigateForward(['/educate-support-worker', educationType, 'task-completed']),
      refused: failure =>
        this.overlays.tellFailure(failure, 'Error while completeing the task. Please try again later.'),
    });
  }
}
