import { Component, inject, signal, viewChild } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { OverlaysService } from '@core/overlays/overlays.service';
import { injectOwnPage } from '@core/routes/own-page';
import { SingleFlight } from '@core/util/single-flight';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { ButtonComponent } from '@shared/button/button.component';
import { injectShowFirstError } from '@shared/forms/show-first-error';
import { PageHeaderComponent } from '@shared/page-header/page-header.component';
import { CreateUpdateAgreementServicesComponent } from './create-update-agreement-services.component';
import { CreateUpdateAgreementTermsComponent } from './create-update-agreement-terms.component';
import type { CreateUpdateAgreementData } from './create-update-agreement.resolver';
import { CreateUpdateAgreementService } from './create-update-agreement.service';
import { PlanSessionTimesComponent } from './sessions/plan-session-times.component';
import { StepperStepComponent } from './stepper/stepper-step.component';
import { StepperComponent } from './stepper/stepper.component';

/** Lets a worker prepare an agreement with one client. Nothing of it is kept when the page is left. */
@Component({
  selector: 'app-create-update-agreement',
  imports: [
    ButtonComponent,
    CreateUpdateAgreementServicesComponent,
    CreateUpdateAgreementTermsComponent,
    IonContent,
    IonFooter,
    IonToolbar,
    PageHeaderComponent,
    PlanSessionTimesComponent,
    StepperComponent,
    StepperStepComponent,
  ],
  providers: [CreateUpdateAgreementService],
  templateUrl: './create-update-agreement.component.html',
  styleUrl: './create-update-agreement.component.scss',
})
export class CreateUpdateAgreementComponent {
  private readonly overlays = inject(OverlaysService);
  private readonly ownPage = injectOwnPage();
  private readonly showFirstError = injectShowFirstError();
  private readonly leaving = new SingleFlight();
  private readonly stepper = viewChild.required(StepperComponent);
  private readonly content = viewChild.required(IonContent);

  protected readonly jobs;
  protected readonly activeStep = signal('services-and-rates');
  protected readonly hasSubmitted = signal(false);

  constructor() {
    const { data } = inject(ActivatedRoute).snapshot;
    const { newAgreementData, jobs } = data['createUpdateAgreementData'] as CreateUpdateAgreementData;
    this.jobs = jobs;
    inject(CreateUpdateAgreementService).updateAgreementData(newAgreementData);
  }

  protected next(): void {
    if (this.stepper().activeStepperStep()?.completed()) return this.stepper().next();
    this.hasSubmitted.set(true);
    this.showFirstError();
  }

  protected back(): void {
    this.stepper().back();
  }

  protected stepChangedHandler(step?: StepperStepComponent): void {
    if (!step) return;
    this.activeStep.set(step.tab());
    void this.content().scrollToTop();
  }

  protected readonly exitAgreementCreation = () =>
    this.leaving.run(async () => {
      const isSure = await this.overlays.ask({
        header: 'Exit agreement creation?',
        message: 'Are you sure you want to leave this page? Your progress in creating the agreement will not be saved.',
        no: 'STAY',
        yes: 'EXIT',
      });
      if (isSure) await this.ownPage.leave('/tabs/agreements');
    });
}
