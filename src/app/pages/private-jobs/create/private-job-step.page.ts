import { Directive, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { invalidJob } from '@domains/jobs/job-notices';
import { OverlaysService } from '@core/overlays/overlays.service';
import { injectSaveWhenLeft } from '@core/session';
import { NavController } from '@ionic/angular/nav-controller';
import { injectSubmitStep } from '@shared/step-frame/submit-step';
import { PrivateJobService } from '@domains/private-jobs/private-job.service';

/** The base of the pages on which a client changes a private job. However they leave one, the job keeps what it says. */
@Directive()
export abstract class PrivateJobStepPage {
  protected readonly overlays = inject(OverlaysService);
  protected readonly privateJob = inject(PrivateJobService);
  protected readonly navController = inject(NavController);
  private readonly route = inject(ActivatedRoute);
  private readonly submitStep = injectSubmitStep();

  protected abstract save(): void;

  constructor() {
    injectSaveWhenLeft(() => this.save());
  }

  protected continue(): Promise<void> {
    return this.submitStep({
      check: () => this.isComplete(),
      incomplete: () => this.overlays.alert(invalidJob),
      then: () => this.moveOn(),
    });
  }

  /** Shows what is missing. */
  protected isComplete(): boolean {
    return true;
  }

  /** Back to the review or the overview, which lie below. */
  protected async moveOn(): Promise<unknown> {
    const isFromReview = this.route.snapshot.queryParamMap.has('fromReview');
    const address = `/private-jobs/create/${isFromReview ? 'review' : 'steps'}`;
    return this.navController.navigateBack([address], { queryParamsHandling: 'preserve' });
  }
}
