import { inject, Injector, Service } from '@angular/core';
import { Router } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';

type Effect = (assessmentId?: unknown) => Promise<unknown>;

/** The places in the app that the back end's links name by a key. */
@Service()
export class InternalLinksService {
  private readonly navController = inject(NavController);
  private readonly router = inject(Router);
  private readonly injector = inject(Injector);

  private readonly effects = new Map<string, Effect>([
    ['jobs', this.forward('/tabs/jobs')],
    ['searchWorkers', this.forward('/search/triage')],
    ['postAJob', () => this.chooseJobType()],
    ['clientAccount', this.forward('/client-account')],
    ['clientAbout', this.forward('/client-account/about')],
    ['clientNeeds', this.forward('/client-account/supportneeds-details')],
    ['clientHousehold', this.forward('/client-account/household-details')],
    ['weeklyReliability', this.evaluation('weekly')],
    ['monthlyReliability', this.evaluation('monthly')],
    ['oneoffReliability', this.evaluation('once_off')],
    ['verifyMobile', this.route('/onboarding/verify-mobile')],
    ['yourName', this.route('/onboarding/your-name')],
    ['profilePhoto', this.route('/onboarding/profile-photo')],
    ['lastMinuteJobsList', this.route('/tabs/jobs/carer', { id: 'flex' })],
    ['inbox', this.route('/tabs/inbox')],
    ['supportHours', this.route('/tabs/timesheets')],
    ['sirs', this.route('/educate-support-worker/sirs/step1')],
    ['wcc', this.route('/educate-support-worker/wcc/step1')],
    ['taxCalculator', this.route('/accounts/billingpayment/taxcalculator')],
    ['workers', this.route('/tabs/manage-workers')],
  ]);

  /** A key that this version of the app doesn't know does nothing. */
  async openInternalLink(key: string, data?: { id?: unknown } | null): Promise<void> {
    await this.effects.get(key)?.(data?.id);
  }

  private forward(path: string): Effect {
    return () => this.navController.navigateForward(path);
  }

  private route(path: string, state?: Record<string, unknown>): Effect {
    return () => this.router.navigate([path], { state });
  }

  private async chooseJobType(): Promise<void> {
    const { PostJobsDialogsService } = await import('@domains/post-jobs/post-jobs-dialogs.service');
    await this.injector.get(PostJobsDialogsService).chooseJobType();
  }

  private evaluation(kind: 'weekly' | 'monthly' | 'once_off'): Effect {
    return async assessmentId => {
      const { AssessmentDialogsService } = await import('@domains/assessments/assessment-dialogs.service');
      await this.injector.get(AssessmentDialogsService).evaluate(kind, assessmentId as string);
    };
  }
}
