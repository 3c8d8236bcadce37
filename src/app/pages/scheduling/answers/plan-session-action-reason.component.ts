import { Component, computed, inject, input } from '@angular/core';
import { FormControl, FormGroup, ReactiveFormsModule, Validators } from '@angular/forms';
import { OverlaysService } from '@core/overlays/overlays.service';
import { injectCloseOwnModal } from '@core/overlays/own-modal';
import type { Attendee, ScheduledEvent } from '@domains/scheduling/planned-session';
import { SchedulingService } from '@domains/scheduling/scheduling.service';
import { type SessionAction, SessionActions, SessionAnalyticsEvents } from '@domains/scheduling/session-actions';
import type { ScheduledEventEditOptions } from '@domains/scheduling/session-changes.generated';
import type { ScheduledEventDetail } from '@domains/scheduling/session-detail';
import { AuthService } from '@core/session';
import { SingleFlight } from '@core/util/single-flight';
import { toTitleCase } from '@core/util/title-case';
import { IonTextarea } from '@ionic/angular/ion-textarea';
import { ButtonComponent } from '@shared/button/button.component';
import { injectShowFirstError } from '@shared/forms/show-first-error';
import { IonIcon } from '@shared/icons/icon.component';
import { InputComponent } from '@shared/input/input.component';
import { RadioGroupComponent } from '@shared/radio-group/radio-group.component';
import { SessionCancelledByEnum as By } from '../session-names';
import { SessionQuestionComponent } from '../session-question.component';
import { injectSessionRecord } from '../session-record';

const CLIENT_OPTIONS = [
  { id: By.CLIENT_SELF, name: "I can't make it" },
  { id: By.CLIENT_ON_BEHALF_OF_CARER, name: "My support worker can't make it" },
  { id: By.CLIENT_OTHER, name: 'Other' },
];
const CARER_OPTIONS = [
  { id: By.CARER_SELF, name: "I can't make it" },
  { id: By.CARER_ON_BEHALF_OF_CLIENT, name: "My client can't make it" },
  { id: By.CARER_OTHER, name: 'Other' },
];

/** How a cancelled or declined session came back from the back end; without it when the answer was lost. */
export interface CancelledSession {
  action: 'cancel' | 'decline';
  scheduledEvent?: Awaited<ReturnType<SchedulingService['updateScheduledEventRsvp']>>;
}

/**
 * Cancels a session for who planned it, declines it for who was invited. Closes with the action and the changed session;
 * with the action "close" when the question before it is to close, too; with nothing to go back to that question.
 */
@Component({
  selector: 'app-plan-session-action-reason',
  imports: [
    ButtonComponent,
    InputComponent,
    IonIcon,
    IonTextarea,
    RadioGroupComponent,
    ReactiveFormsModule,
    SessionQuestionComponent,
  ],
  template: `
    <app-session-question
      [heading]="title() + ' planned session with ' + firstName() + '?'"
      [participantAttendee]="participantAttendee()"
      [scheduledEventDetail]="scheduledEventDetail()"
      [includeRecurrenceSummary]="scheduledEventEditOptions() !== 'single_occurrence'"
    >
      <form [formGroup]="cancelOrDeclineEventForm">
        <zelvo-input noBorder [label]="'Why are you ' + doing() + ' this session?'">
          <zv-radio-group formControlName="whoNeedsToCancelOrDecline" size="medium" [options]="options" />
          <p class="warn">Select why you are {{ doing() }} this session.</p>
        </zelvo-input>
        <zelvo-input [label]="'Message to ' + firstName() + ' (optional)'">
          <ion-textarea
            formControlName="cancellationReason"
            autocapitalize="sentences"
            autocorrect="on"
            [autoGrow]="true"
            [rows]="4"
            [spellcheck]="true"
          />
        </zelvo-input>
      </form>
      <p class="fact">
        <ion-icon name="zv-info-line" aria-hidden="true" /><span
          >{{ firstName() }} will be notified and the session will be removed from your calendar.</span
        >
      </p>
      <div slot="buttons" class="buttons">
        <zelvo-button class="whole-line" expand="block" [throttleTime]="900" (onClick)="cancelDeclineSession()"
          >{{ title() }} session</zelvo-button
        >
        <zelvo-button category="outline" expand="block" (onClick)="closeModal()">Back</zelvo-button>
        <zelvo-button category="outline" expand="block" (onClick)="closeModal({ action: SessionActions.Close })"
          >Close</zelvo-button
        >
      </div>
    </app-session-question>
  `,
  styles: `
    :host {
      display: contents;
    }
    zelvo-input {
      --zv-input-margin-top: 0;
      --zv-input-padding-start: 0;
      --zv-input-padding-end: 0;
    }
  `,
})
export class PlanSessionActionReasonComponent {
  private readonly schedulingService = inject(SchedulingService);
  private readonly overlays = inject(OverlaysService);
  readonly closeModal = injectCloseOwnModal<CancelledSession | { action: 'close' }>();
  private readonly showFirstError = injectShowFirstError();
  private readonly record = injectSessionRecord(() => this.scheduledEvent().derivedUniqueId);
  private readonly sending = new SingleFlight();

  readonly scheduledEvent = input.required<ScheduledEvent>();
  readonly participantAttendee = input<Attendee>();
  readonly sessionAction = input.required<Extract<SessionAction, 'cancel' | 'decline'>>();
  readonly scheduledEventDetail = input.required<ScheduledEventDetail>();
  readonly scheduledEventEditOptions = input.required<ScheduledEventEditOptions>();

  protected readonly SessionActions = SessionActions;
  protected readonly options = inject(AuthService).userIs('carer') ? CARER_OPTIONS : CLIENT_OPTIONS;
  protected readonly firstName = computed(() => this.participantAttendee()?.user.firstName);
  protected readonly title = computed(() => toTitleCase(this.sessionAction()));
  protected readonly doing = computed(() => (this.sessionAction() === 'cancel' ? 'cancelling' : 'declining'));
  protected readonly cancelOrDeclineEventForm = new FormGroup({
    cancellationReason: new FormControl('', { nonNullable: true }),
    whoNeedsToCancelOrDecline: new FormControl<string | null>(null, Validators.required),
  });

  protected cancelDeclineSession(): Promise<void> {
    return this.sending.run(async () => {
      this.cancelOrDeclineEventForm.markAllAsTouched();
      if (this.cancelOrDeclineEventForm.invalid) return this.showFirstError();
      const { cancellationReason, whoNeedsToCancelOrDecline } = this.cancelOrDeclineEventForm.getRawValue();
      const action = this.sessionAction();
      let scheduledEvent: CancelledSession['scheduledEvent'];
      const send = async () => {
        scheduledEvent = await this.schedulingService.updateScheduledEventRsvp(this.scheduledEvent().derivedUniqueId, {
          rsvp: 'no',
          editOption: this.scheduledEventEditOptions(),
          exceptionReason: cancellationReason.trim(),
          cancelledBy: whoNeedsToCancelOrDecline,
        });
      };
      const isOff = (standing?: ScheduledEvent) =>
        !!standing && this.schedulingService.getAttendeesAndScheduleByMe(standing).currentAttendee?.rsvp === 'no';
      try {
        const isDone = await this.overlays.busy('Loading...', () => this.record.answer(send, isOff));
        if (!isDone) return void (await this.closeModal({ action: SessionActions.Close }));
        this.schedulingService.sendSegmentEvent(SessionAnalyticsEvents.CANCELLED, scheduledEvent);
        await this.closeModal({ action, scheduledEvent });
      } catch (failure) {
        const header = this.schedulingService.rsvpErrorMessage(action);
        await this.overlays.tellFailure(failure, { header });
      }
    });
  }
}
