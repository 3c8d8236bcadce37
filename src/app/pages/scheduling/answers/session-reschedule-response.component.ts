import { Component, computed, inject, input, type OnInit, signal } from '@angular/core';
import { SessionSummaryComponent } from '@components/scheduling/session-summary.component';
import { describeFailure } from '@core/api';
import { FeatureFlagFacade } from '@core/flags/feature-flag.facade';
import { FeatureFlagKey } from '@core/flags/feature-flag-key';
import { ModalDialogService } from '@core/overlays/modal-dialog.service';
import { OverlaysService } from '@core/overlays/overlays.service';
import { injectCloseOwnModal } from '@core/overlays/own-modal';
import {
  getDeclinedRescheduleRequest,
  getPendingRescheduleRequest,
  hasPendingRescheduleRequest,
  type ScheduledEvent,
  withProposedTime,
} from '@domains/scheduling/planned-session';
import { SchedulingService, type SessionRecord } from '@domains/scheduling/scheduling.service';
import { type SessionAction, SessionActions } from '@domains/scheduling/session-actions';
import { SingleFlight } from '@core/util/single-flight';
import { IonTextarea } from '@ionic/angular/ion-textarea';
import { BannerComponent } from '@shared/banner/banner.component';
import { ButtonComponent } from '@shared/button/button.component';
import { InputComponent } from '@shared/input/input.component';
import { SessionQuestionComponent } from '../session-question.component';
import { injectSessionRecord } from '../session-record';

export interface ProposalAnswer {
  success: boolean;
  /** Of the session at its new time; empty when it keeps the old one. */
  derivedUniqueId: string;
}

const unanswered: ProposalAnswer = { success: false, derivedUniqueId: '' };

/** Answers another time that was proposed. Closes with what became of the session. */
@Component({
  selector: 'app-session-reschedule-response',
  imports: [
    BannerComponent,
    ButtonComponent,
    InputComponent,
    IonTextarea,
    SessionQuestionComponent,
    SessionSummaryComponent,
  ],
  templateUrl: './session-reschedule-response.component.html',
  styleUrl: './session-reschedule-response.component.scss',
})
export class SessionRescheduleResponseComponent implements OnInit {
  private readonly schedulingService = inject(SchedulingService);
  private readonly modalDialogService = inject(ModalDialogService);
  private readonly featureFlagFacade = inject(FeatureFlagFacade);
  private readonly overlays = inject(OverlaysService);
  readonly closeModal = injectCloseOwnModal<ProposalAnswer>();
  private readonly record = injectSessionRecord(() => this.scheduledEvent()!.derivedUniqueId);
  private readonly answering = new SingleFlight();

  readonly scheduledEvent = input<SessionRecord>();
  readonly rescheduleResponseAction = input<SessionAction | undefined>(SessionActions.Accept_reschedule);

  protected readonly isAccepting = computed(
    () => (this.rescheduleResponseAction() ?? SessionActions.Accept_reschedule) === SessionActions.Accept_reschedule,
  );
  protected readonly isRescheduleDeclinedReasonEnabled = signal(false);
  protected readonly declineReason = signal('');
  protected readonly session = computed(() => {
    const event = this.scheduledEvent();
    const request = event && getPendingRescheduleRequest(event);
    if (!event || !request) return undefined;
    const { participantAttendee } = this.schedulingService.getAttendeesAndScheduleByMe(event);
    const detailOf = (one: ScheduledEvent) =>
      this.schedulingService.parseRecurrenceDetail(one, participantAttendee?.id);
    return {
      request,
      participantAttendee,
      firstName: participantAttendee?.user.firstName,
      scheduledEventDetail: detailOf(event),
      rescheduledEventDetail: detailOf(withProposedTime(event, request)),
    };
  });

  async ngOnInit(): Promise<void> {
    const flag = FeatureFlagKey.NETWORKERS_RESCHEDULE_DECLINE_REASON;
    this.isRescheduleDeclinedReasonEnabled.set(!!(await this.featureFlagFacade.isFeatureEnabled([flag]))[flag]);
  }

  /** The proposal may have been taken back meanwhile. */
  ionViewDidEnter(): void {
    if (!this.session()) this.back();
  }

  protected back(): void {
    void this.closeModal(unanswered);
  }

  protected respondToReschedule(): Promise<void> {
    return this.answering.run(async () => {
      try {
        await (this.isAccepting() ? this.accept() : this.decline());
      } catch (failure) {
        console.error('The proposed time was not answered:', describeFailure(failure));
        await this.overlays.tellFailure(failure);
      }
    });
  }

  private async accept(): Promise<void> {
    const { request } = this.session()!;
    let derivedUniqueId = '';
    const send = async () => {
      ({ derivedUniqueId } = await this.schedulingService.acceptRescheduleRequest(request.id));
    };
    const isMoved = (standing?: SessionRecord) =>
      !!standing &&
      !hasPendingRescheduleRequest(standing) &&
      Date.parse(standing.startingAt) === Date.parse(request.startingAt ?? '');
    const success = await this.overlays.busy('Loading...', () =>
      this.record.agree(send, isMoved, this.scheduledEvent()),
    );
    await this.closeModal({ success, derivedUniqueId });
  }

  private async decline(): Promise<void> {
    const { request, firstName } = this.session()!;
    const send = () => this.schedulingService.declineRescheduleRequest(request.id, this.declineReason());
    const isDeclined = (standing?: SessionRecord) =>
      !!standing && getDeclinedRescheduleRequest(standing)?.id === request.id;
    if (!(await this.overlays.busy('Loading...', () => this.record.answer(send, isDeclined)))) return this.back();
    this.modalDialogService
      .addDialogToQueue({
        header: 'Decline sent',
        message: `The session will revert back to the previous time for ${firstName} to accept, decline or reschedule.`,
        buttons: ['Ok, Got it'],
        mood: 'success',
      })
      .subscribe(() => void this.closeModal({ success: true, derivedUniqueId: '' }));
  }
}
