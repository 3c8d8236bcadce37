import { Component, computed, inject, signal, viewChild } from '@angular/core';
import { takeUntilDestroyed, toObservable, toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { TimesheetStatusChipComponent } from '@components/timesheets/timesheet-status-chip.component';
import { describeFailure } from '@core/api';
import { FeedbackService } from '@domains/feedback/feedback.service';
import { FeatureFlagFacade } from '@core/flags/feature-flag.facade';
import { FeatureFlagKey } from '@core/flags/feature-flag-key';
import { ShownRecord } from '@core/lists/shown-record';
import { BasePage } from '@core/overlays/base-page';
import { LoaderService } from '@core/overlays/loader.service';
import { notice } from '@core/overlays/plain-alerts';
import { injectOwnPage } from '@core/routes/own-page';
import { AnalyticsService } from '@core/services/analytics/analytics.service';
import { AuthService } from '@core/session';
import { TabsService } from '@domains/unread/tabs.service';
import { ShiftNotesService } from '../shift-notes/shift-notes.service';
import type { Timesheet } from '@domains/timesheets/timesheet';
import { TimesheetsService } from '@domains/timesheets/timesheets.service';
import { SingleFlight } from '@core/util/single-flight';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { NavController } from '@ionic/angular/nav-controller';
import { ButtonComponent } from '@shared/button/button.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { NotLoadedComponent } from '@shared/not-loaded/not-loaded.component';
import { PageHeaderComponent } from '@shared/page-header/page-header.component';
import { EMPTY, switchMap } from 'rxjs';
import { TimesheetFormComponent } from '../form/timesheet-form.component';
import { hoursInNumbers } from '../hours-in-numbers';
import type { SupportHours } from '../support-hours';
import { PaymentBannerComponent } from './payment-banner.component';

const failedRead = 'Could not retrieve support hours';
const incidentFlag = '_workers__mandatory_incident_report';
const travelFeeFlag = FeatureFlagKey.PAYMENTS_INCLUDE_ZELVO_FEE_IN_TRANSPORT_COST;

/** One block of support hours: the client approves or rejects it, the worker corrects it while that is possible. */
@Component({
  selector: 'app-timesheets-view',
  imports: [
    ButtonComponent,
    HeadingComponent,
    IonContent,
    IonFooter,
    NotLoadedComponent,
    PageHeaderComponent,
    PaymentBannerComponent,
    TimesheetFormComponent,
    TimesheetStatusChipComponent,
  ],
  templateUrl: './timesheets-view.page.html',
  styleUrl: './timesheets-view.page.scss',
})
export class TimesheetsViewPage extends BasePage {
  private readonly analytics = inject(AnalyticsService);
  private readonly feedbackService = inject(FeedbackService);
  private readonly navController = inject(NavController);
  private readonly shiftNotesService = inject(ShiftNotesService);
  private readonly timesheetsService = inject(TimesheetsService);
  protected readonly loaderService = inject(LoaderService);

  private readonly auth = inject(AuthService);
  protected readonly isCarer = this.auth.userIs('carer');
  private readonly isConsumer = this.auth.userIs('consumer');
  private readonly id = String(Number.parseInt(inject(ActivatedRoute).snapshot.paramMap.get('id') ?? '', 10));
  private readonly flags = inject(FeatureFlagFacade).isFeatureEnabled([travelFeeFlag, incidentFlag]);

  protected readonly record = new ShownRecord(() => this.read(), {
    words: failedRead,
    changedTitle: 'These support hours have changed',
    agreedTo: ({ isPending, deliveredStartTime, deliveredEndTime, rate, kmTravelled, total }) =>
      this.isConsumer && isPending ? [deliveredStartTime, deliveredEndTime, rate, kmTravelled, total] : undefined,
  });
  private readonly photos = signal<Partial<Pick<SupportHours, 'attachments' | 'canDeleteAssets'>>>({});
  /** The hours as they were when their editing began: nothing that arrives takes their place. */
  private readonly edited = signal<Timesheet | undefined>(undefined);
  protected readonly hideEditButtons = computed(() => !this.edited());
  protected readonly timesheet = computed((): SupportHours | undefined => {
    const hours = this.edited() ?? this.record.value();
    return hours && { ...hours, ...this.photos() };
  });
  protected readonly form = viewChild(TimesheetFormComponent);
  protected readonly isFormValid = signal(false);
  /** An approval or a refusal is on its way. */
  protected readonly isDeciding = signal(false);

  private readonly healthForm = computed(() => this.form()?.healthOrMoodChangeForm()?.healthMonitoringForm);
  private readonly healthChanges = toSignal(
    toObservable(this.healthForm).pipe(switchMap(form => form?.events ?? EMPTY)),
  );
  protected readonly canUpdate = computed(() => {
    this.healthChanges();
    return this.isFormValid() && (!this.timesheet()?.consumer?.isHcpFunded || this.healthForm()?.valid !== false);
  });
  protected readonly canEdit = computed(() => this.isCarer && !!this.timesheet()?.canEditApproved);
  protected readonly canDecide = computed(() => this.isConsumer && !!this.timesheet()?.isPending);
  protected readonly canRequestExpressPay = computed(() => {
    const timesheet = this.timesheet();
    return this.isCarer && !!timesheet && this.timesheetsService.expressPayStatus(timesheet) === 'available';
  });

  private readonly ownPage = injectOwnPage();
  private readonly working = new SingleFlight();

  constructor() {
    super();
    // The other side has decided or corrected something, and perhaps these hours.
    const follow = () => {
      if (this.ownPage.isOnTop() && this.record.value()) void this.load();
    };
    inject(TabsService)
      .unreadBroadcaster(follow)
      .pipe(takeUntilDestroyed())
      .subscribe(({ timesheets }) => timesheets && follow());
  }

  ionViewWillEnter(): void {
    void this.load();
  }

  /** What was not saved is gone. */
  ionViewWillLeave(): void {
    this.cancel();
  }

  protected edit(): void {
    void this.working.run(async () => {
      try {
        const hours = await this.overlays.busy('Loading...', () => this.read());
        this.record.update(() => hours ?? undefined);
      } catch (failure) {
        return this.overlays.tellFailure(failure, failedRead);
      }
      this.healthForm()?.markAllAsTouched();
      if (await this.isAmendmentConfirmed()) this.edited.set(this.record.value());
    });
  }

  protected cancel(): void {
    if (!this.edited()) return;
    this.edited.set(undefined);
    void this.loadPhotos();
  }

  protected update(): void {
    void this.working.run(async () => {
      const form = this.form()!;
      if (!form.check() || !(await this.isAmendmentConfirmed())) return;
      const hasIncident = await this.isIncidentTold(form.record().incidentReport?.incidentDate);
      const id = await this.save(form);
      if (!id) return;
      await form.healthOrMoodChangeForm()?.addOrUpdateSupportHealthChange(id);
      await form.uploadAttachments(id);
      // What stood there is no longer true, also when the new can't be read.
      this.record.update(() => undefined);
      await this.overlays.busy('Loading...', this.load);
      this.edited.set(undefined);
      if (!this.ownPage.isOnTop()) return;
      await this.overlays.alert(
        notice(
          'Success',
          hasIncident
            ? 'Support hours and incident report updated successfully. We review incidents within 48 hours and may contact you for more information.'
            : 'Support hours updated successfully',
        ),
      );
    });
  }

  protected delete(): void {
    void this.working.run(async () => {
      const hasIncident = await this.isIncidentTold(this.timesheet()?.incidentReport?.incidentDate);
      const isSure = await this.overlays.ask({
        header: 'Delete support hours?',
        message: `Your support hours will be permanently deleted.${hasIncident ? " Incident report won't be deleted." : ''}`,
        no: 'Cancel',
        yes: 'Delete',
      });
      const remove = () =>
        this.record.answer(
          () => this.timesheetsService.delete(this.id),
          hours => !hours,
        );
      if (isSure) await this.end(() => this.overlays.busy('Loading...', remove), 'Unable to delete support hours');
    });
  }

  protected reject(): void {
    void this.working.run(async () => {
      const isSure = await this.overlays.ask({
        header: 'Confirmation',
        message:
          'Are you sure you want to reject this support hours? Make sure you contact your care worker about the hours if you do not approve it.',
        no: 'Cancel',
        yes: 'Reject',
      });
      const reject = () =>
        this.record.answer(
          () => this.timesheetsService.reject(this.id),
          hours => hours?.state === 'rejected',
        );
      if (isSure) await this.end(reject, 'Unable to reject support hours', 'Support hours rejected');
    });
  }

  protected approve(): void {
    const approve = async () => {
      const approved = await this.timesheetsService.approve(this.id);
      if (!approved) return;
      this.analytics.track('client_timesheet', { member_type: 'client', ...hoursInNumbers(approved) });
      if (approved.clientFirstApproved) this.analytics.track('client_first_timesheet', { member_type: 'client' });
    };
    const isApproved = (hours?: Timesheet) => !!hours?.approvedAt && !hours.isPending;
    void this.working.run(() =>
      this.end(
        () => this.record.agree(approve, isApproved),
        'Unable to approve support hours',
        'Support hours approved',
      ),
    );
  }

  protected review(): void {
    const { id, firstName } = this.timesheet()!.agreement!.otherUser;
    if (this.isCarer) void this.feedbackService.workerRequestForReview(firstName ?? '', id);
    else void this.navController.navigateForward(['/feedback', id]);
  }

  protected openExpressPay(): void {
    const queryParams = { id: this.timesheet()!.carerInvoiceStatementId, hours: this.id };
    void this.navController.navigateForward('/timesheet/express-pay', { queryParams });
  }

  protected readonly load = async (): Promise<void> => {
    await this.record.load();
    if (this.record.value()) await this.loadPhotos();
  };

  private async read(): Promise<Timesheet | null> {
    const flags = await this.flags;
    return this.timesheetsService.getById(this.id, flags[travelFeeFlag]);
  }

  private async loadPhotos(): Promise<void> {
    try {
      const photos = await this.shiftNotesService.getAttachments(this.id);
      if (photos) this.photos.set({ attachments: photos.images, canDeleteAssets: photos.canDeleteFlag });
    } catch (failure) {
      console.error('The photos of the support hours were not loaded:', describeFailure(failure));
    }
  }

  /** Hours that were approved already, perhaps since their editing began, have to be approved again. */
  private async isAmendmentConfirmed(): Promise<boolean> {
    if (!this.record.value()?.warnEdit) return true;
    return this.overlays.ask({
      header: 'Confirmation',
      message: [
        'Please note that once you amend the support hours it will require re-approval from your client.',
        'To speed up the process of re-approval once amended, we recommend you follow up with your client.',
        'Do you want to proceed?',
      ].join('\n\n'),
      no: 'Cancel',
      yes: 'Ok',
    });
  }

  private async isIncidentTold(incidentDate?: string | null): Promise<boolean> {
    return !!incidentDate && !!(await this.flags)[incidentFlag];
  }

  private async save(form: TimesheetFormComponent): Promise<string | undefined> {
    try {
      const input = { id: this.id, attributes: form.formattedParams() };
      return (await this.overlays.busy('Loading...', () => this.timesheetsService.update(input)))?.id;
    } catch (failure) {
      await form.showTimesheetError(failure);
      return undefined;
    }
  }

  /** What is decided or deleted is left. */
  private async end(give: () => Promise<boolean>, failureText: string, successText?: string): Promise<void> {
    this.isDeciding.set(true);
    try {
      const isGiven = await give();
      if (isGiven && successText && this.ownPage.isOnTop()) {
        void this.overlays.toast(successText, { cssClass: 'success-toast', announce: true });
      }
      if (isGiven || this.record.isGone()) await this.ownPage.leave('/tabs/timesheets');
    } catch (failure) {
      await this.overlays.tellFailure(failure, failureText);
    } finally {
      this.isDeciding.set(false);
    }
  }
}
