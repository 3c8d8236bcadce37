import { Component, computed, inject, signal, viewChild } from '@angular/core';
import { takeUntilDestroyed, toObservable, toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { TimesheetStatusChipComponent } from '@components/timesheets/timesheet-status-chip.component';
import { Delivery, describeFailure, isNotFound } from '@core/api';
import { FeedbackService } from '@domains/feedback/feedback.service';
import { FeatureFlagFacade } from '@core/flags/feature-flag.facade';
import { FeatureFlagKey } from '@core/flags/feature-flag-key';
import { BasePage } from '@core/overlays/base-page';
import { LoaderService } from '@core/overlays/loader.service';
import { notice } from '@core/overlays/plain-alerts';
import { AnalyticsService } from '@core/services/analytics/analytics.service';
import { AuthService } from '@core/session';
import { TabsService } from '@domains/unread/tabs.service';
import { ShiftNotesService } from '../shift-notes/shift-notes.service';
import type { Timesheet } from '@domains/timesheets/timesheet';
import { TimesheetsService } from '@domains/timesheets/timesheets.service';
import { isDeepEqual } from '@core/util/equality';
import { Latest } from '@core/util/latest';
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
import { decidedOn } from './decided-hours';
import { PaymentBannerComponent } from './payment-banner.component';

/** All that the answer to an approval tells of what was approved. */
type Approved = Pick<SupportHours, 'rate' | 'deliveredHoursAndMinutes'>;
const amountOf = (hours: Approved | null) => [hours?.rate, hours?.deliveredHoursAndMinutes];

const changedTitle = 'These support hours have changed';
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

  protected readonly timesheet = signal<SupportHours | null>(null);
  protected readonly hideEditButtons = signal(true);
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

  protected readonly hasFailed = signal(false);
  protected readonly refresh = () => this.load();

  private readonly loadingHours = new Latest();
  private readonly working = new SingleFlight();
  private loading?: Promise<void>;
  private isInView = false;

  constructor() {
    super();
    // The other side has decided or corrected something, and perhaps these hours: nobody approves what they don't see.
    const follow = () => {
      if (this.isInView && this.timesheet() && this.hideEditButtons()) void this.load({ isFollowing: true });
    };
    inject(TabsService)
      .unreadBroadcaster(follow)
      .pipe(takeUntilDestroyed())
      .subscribe(({ timesheets }) => timesheets && follow());
  }

  ionViewWillEnter(): void {
    this.isInView = true;
    void this.load();
  }

  /** What was not saved is gone. */
  ionViewWillLeave(): void {
    this.isInView = false;
    this.cancel();
  }

  protected edit(): void {
    void this.working.run(async () => {
      // Who corrects hours that are being replaced would bring the old ones back.
      if (this.hasFailed()) void this.load();
      if (this.loading) await this.overlays.busy('Loading...', () => this.loading!);
      if (this.hasFailed()) return;
      this.healthForm()?.markAllAsTouched();
      if (await this.isAmendmentConfirmed()) this.hideEditButtons.set(false);
    });
  }

  /** The form goes back to the hours as they were loaded, until it has those of now. */
  protected cancel(): void {
    if (this.hideEditButtons()) return;
    this.hideEditButtons.set(true);
    // Photos that were picked meanwhile belong to what is given up.
    this.timesheet.update(timesheet => timesheet && { ...timesheet, attachments: [...(timesheet.attachments ?? [])] });
    void this.load({ isFollowing: true });
  }

  protected update(): void {
    void this.working.run(async () => {
      const form = this.form()!;
      if (!form.check() || !(await this.isUpdateConfirmed(form))) return;
      const hasIncident = await this.isIncidentTold(form.record().incidentReport?.incidentDate);
      const id = await this.save(form);
      if (!id) return;
      await form.markAsSent();
      await form.healthOrMoodChangeForm()?.addOrUpdateSupportHealthChange(id);
      await form.uploadAttachments(id);
      await this.overlays.busy('Loading...', () => this.load({ isFollowing: true, isSaved: true }));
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
      if (!isSure) return;
      try {
        await this.overlays.busy('Loading...', () => this.timesheetsService.delete(this.id));
      } catch (failure) {
        // Gone already, when only the answer to an earlier press was lost.
        if (!isNotFound(failure)) return this.overlays.tellFailure(failure, 'Unable to delete support hours');
        this.timesheetsService.changes.tell();
      }
      this.hideEditButtons.set(true);
      await this.finish();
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
      const reject = async () => void (await this.timesheetsService.reject(this.id));
      if (isSure) await this.decide(reject, 'Support hours rejected', 'Unable to reject support hours');
    });
  }

  protected approve(): void {
    const approve = async () => {
      const approved = await this.timesheetsService.approve(this.id);
      if (!approved) return undefined;
      this.analytics.track('client_timesheet', { member_type: 'client', ...hoursInNumbers(approved) });
      if (approved.clientFirstApproved) this.analytics.track('client_first_timesheet', { member_type: 'client' });
      return approved;
    };
    void this.working.run(() => this.decide(approve, 'Support hours approved', 'Unable to approve support hours'));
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

  /** Nobody is told of a failure when the page only follows what has happened. */
  private load(why: { isFollowing?: boolean; isSaved?: boolean } = {}): Promise<void> {
    const loading = this.read(why).finally(() => {
      if (this.loading === loading) this.loading = undefined;
    });
    return (this.loading = loading);
  }

  /** While it is edited, nothing that arrives takes its place; the edit ends with the hours as they were saved. */
  private async read({ isFollowing = false, isSaved = false }): Promise<void> {
    this.hasFailed.set(false);
    try {
      const timesheet = await this.loadingHours.ask(() => this.ask());
      if (timesheet === undefined || (!isSaved && !this.hideEditButtons())) return;
      this.timesheet.update(old => timesheet && { ...timesheet, attachments: old?.attachments });
      this.hideEditButtons.set(true);
      void this.loadPhotos();
    } catch (failure) {
      this.hasFailed.set(true);
      if (isSaved) {
        this.timesheet.set(null);
        this.hideEditButtons.set(true);
      }
      if (!isFollowing) await this.overlays.tellFailure(failure, 'Could not retrieve support hours');
    }
  }

  private async ask(): Promise<Timesheet | null> {
    const flags = await this.flags;
    return this.timesheetsService.getById(this.id, flags[travelFeeFlag]);
  }

  private async loadPhotos(): Promise<void> {
    try {
      const photos = await this.shiftNotesService.getAttachments(this.id);
      if (!photos) return;
      this.timesheet.update(
        timesheet => timesheet && { ...timesheet, attachments: photos.images, canDeleteAssets: photos.canDeleteFlag },
      );
    } catch (failure) {
      console.error('The photos of the support hours were not loaded:', describeFailure(failure));
    }
  }

  /** Hours that were approved already have to be approved again. */
  private async isAmendmentConfirmed(hours: SupportHours | null = this.timesheet()): Promise<boolean> {
    if (!hours?.warnEdit) return true;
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

  /** The client may have approved the hours since their editing began. */
  private async isUpdateConfirmed(form: TimesheetFormComponent): Promise<boolean> {
    try {
      return await this.isAmendmentConfirmed(await this.overlays.busy('Loading...', () => this.ask()));
    } catch (failure) {
      await form.showTimesheetError(failure);
      return false;
    }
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

  private async decide(send: () => Promise<Approved | void>, successText: string, failureText: string): Promise<void> {
    this.isDeciding.set(true);
    const read = this.timesheet();
    try {
      if (!(await this.isAsShown())) {
        const text = 'They are not as they were when you opened them. Please read them again before you answer.';
        return void (await this.overlays.alert(notice(changedTitle, text)));
      }
      // Decided a second time, they would be refused for ever.
      const decided = await new Delivery<Approved | void>().run(send, async () => {
        const standing = await this.ask();
        if (standing?.isPending) return undefined;
        this.timesheetsService.changes.tell();
        return standing ?? read!;
      });
      if (!decided || isDeepEqual(amountOf(read), amountOf(decided))) {
        void this.overlays.toast(successText, { cssClass: 'success-toast', announce: true });
        return await this.finish();
      }
      void this.load();
      const text =
        'Your worker changed them just before your answer arrived. Please read them again, and contact your worker if something is not right.';
      await this.overlays.alert(notice(changedTitle, text));
    } catch (failure) {
      if (!isNotFound(failure)) return await this.overlays.tellFailure(failure, failureText);
      this.timesheetsService.changes.tell();
      await this.finish();
      await this.overlays.alert(
        notice(changedTitle, 'Your worker has deleted them, so there is nothing left to answer.'),
      );
    } finally {
      this.isDeciding.set(false);
    }
  }

  /** The worker may have corrected them since: the answer is to the hours on the screen. */
  private async isAsShown(): Promise<boolean> {
    const shown = this.timesheet();
    const standing = await this.ask();
    const isSame = shown?.isPending === standing?.isPending && isDeepEqual(decidedOn(shown), decidedOn(standing));
    if (!isSame) this.timesheet.set(standing && { ...standing, attachments: shown?.attachments });
    return isSame;
  }

  /** Opened from a push, there is no page to go back to. */
  private async finish(): Promise<void> {
    if (!(await this.navController.pop())) await this.navController.navigateBack('/tabs/timesheets');
  }
}
