import { Component, inject, input, type OnInit, signal } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { AccountService } from '@core/account/account.service';
import {
  type AgreementListName,
  AgreementsService,
  type ListedAgreement,
} from '@domains/agreements/agreements.service';
import { describeFailure, refusalWords } from '@core/api';
import { SendOnce } from '@core/api/send-once.service';
import { instantOf, now, toUtcText } from '@core/dates';
import { OverlaysService } from '@core/overlays/overlays.service';
import { injectCloseOwnModal } from '@core/overlays/own-modal';
import type { InvitedIn } from '@domains/scheduling/invited-in';
import { hasAttendeeDeclined } from '@domains/scheduling/planned-session';
import { SchedulingDialogsService } from '@domains/scheduling/scheduling-dialogs.service';
import { SchedulingService } from '@domains/scheduling/scheduling.service';
import { SessionActions, SessionAnalyticsEvents } from '@domains/scheduling/session-actions';
import type { ScheduledEventDetail } from '@domains/scheduling/session-detail';
import { TimezoneUtilityService } from '@domains/scheduling/timezone-utility.service';
import { AuthService } from '@core/session';
import { injectOwnPage } from '@core/routes/own-page';
import { SingleFlight } from '@core/util/single-flight';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonSelect } from '@ionic/angular/ion-select';
import { IonSelectOption } from '@ionic/angular/ion-select-option';
import { IonTextarea } from '@ionic/angular/ion-textarea';
import { NavController } from '@ionic/angular/nav-controller';
import { SessionSummaryComponent } from '@components/scheduling/session-summary.component';
import { ButtonComponent } from '@shared/button/button.component';
import { DialogFrameComponent } from '@shared/dialog-frame/dialog-frame.component';
import { injectShowFirstError } from '@shared/forms/show-first-error';
import { HeadingComponent } from '@shared/heading/heading.component';
import { InputComponent } from '@shared/input/input.component';
import { isPlannedAs } from '../session-form/planned-as';
import { SessionFieldsComponent } from '../session-form/session-fields.component';
import { SessionForm } from '../session-form/session-form';
import { SessionReminderComponent } from '../session-form/session-reminder.component';

/** Within these, every series takes place for the first time. */
const firstTimeDays = 62;

/** Plans a session with somebody with whom there is an active agreement. */
@Component({
  selector: 'app-plan-session',
  imports: [
    ButtonComponent,
    DialogFrameComponent,
    HeadingComponent,
    InputComponent,
    IonButtons,
    IonSelect,
    IonSelectOption,
    IonTextarea,
    ReactiveFormsModule,
    SessionFieldsComponent,
    SessionReminderComponent,
    SessionSummaryComponent,
  ],
  templateUrl: './plan-session.component.html',
  styleUrl: '../session-form/session-modal.scss',
})
export class PlanSessionComponent implements OnInit {
  private readonly accountService = inject(AccountService);
  private readonly agreementsService = inject(AgreementsService);
  private readonly schedulingService = inject(SchedulingService);
  protected readonly dialogs = inject(SchedulingDialogsService);
  private readonly timezones = inject(TimezoneUtilityService);
  private readonly overlays = inject(OverlaysService);
  private readonly navController = inject(NavController);
  protected readonly close = injectCloseOwnModal();
  private readonly showFirstError = injectShowFirstError();
  private readonly sending = new SingleFlight();
  private readonly sendOnce = inject(SendOnce);
  private readonly ownPage = injectOwnPage();
  /** When the session began as it was first sent from here: with another time it is still the same. */
  private firstStart?: string;

  readonly otherUserId = input<string>();
  readonly invitedIn = input<InvitedIn>();

  private readonly isCarer = inject(AuthService).userIs('carer');
  protected readonly other = this.isCarer ? 'client' : 'worker';
  protected readonly participants = signal<ListedAgreement[]>([]);
  protected readonly form = signal<SessionForm | undefined>(undefined);

  async ngOnInit(): Promise<void> {
    const [timezone] = await Promise.all([this.findTimezone(), this.loadParticipants()]);
    this.form.set(new SessionForm({ participantId: this.otherUserId(), timezone }));
  }

  protected send(): Promise<void> {
    return this.sending.run(async () => {
      const form = this.form();
      if (!form) return;
      if (!this.participants().length) return this.loadParticipants();
      if (!form.check()) return this.showFirstError();
      try {
        await this.plan(form);
      } catch (failure) {
        const header = refusalWords(failure) ?? this.schedulingService.rsvpErrorMessage(SessionActions.Add);
        await this.overlays.tellFailure(failure, { header });
      }
    });
  }

  private async plan(form: SessionForm): Promise<void> {
    const participantId = Number(form.group.controls.participantId.value);
    const agreement = this.participants().find(({ otherUser }) => Number(otherUser?.id) === participantId);
    if (!agreement) throw new Error('There is no agreement with this person');
    const [source, attributes, planned] = [this.invitedIn(), form.attributes(), form.detail()!];
    this.firstStart ??= `${attributes.startDate} ${attributes.startTime}`;
    let arrived: Awaited<ReturnType<typeof this.find>>;
    const find = async (sent: ScheduledEventDetail[]) => (arrived = await this.find(sent, participantId));
    const create = async () => {
      const session = await this.schedulingService.createScheduleEvent({
        ...attributes,
        participantIds: [participantId],
        source,
        agreementId: agreement.id,
      });
      this.schedulingService.sendSegmentEvent(SessionAnalyticsEvents.PLANNED, session, source);
      return session;
    };
    const correct = () => {
      const { participantAttendee } = this.schedulingService.getAttendeesAndScheduleByMe(arrived!);
      const isOne = attributes.recurrence.recurrenceType === 'one_off';
      return this.schedulingService.updateScheduledEvent({
        derivedUniqueId: arrived!.derivedUniqueId,
        attributes: {
          ...attributes,
          participantIds: [Number(participantAttendee?.id)],
          update: isOne ? 'single_occurrence' : 'multiple_occurrence',
        },
      });
    };
    const key = `session with ${participantId}, ${this.firstStart}`;
    const { derivedUniqueId } = await this.overlays.busy('Loading...', () =>
      this.sendOnce.run<{ derivedUniqueId: string }, ScheduledEventDetail>(key, create, find, {
        words: planned,
        correct,
      }),
    );
    if (!this.ownPage.isOnTop()) return;
    const wantsToSee = await this.overlays.ask({
      header: 'Planned session added',
      message: `Session shared in your chat for ${agreement.otherUser?.firstName} to accept or decline.`,
      yes: 'View',
      no: 'Close',
      isYesFirst: true,
      backdropDismiss: false,
      mood: 'success',
    });
    if (wantsToSee) {
      await this.navController.navigateForward(['/plan-session/plan-session-detail', derivedUniqueId]);
    }
    this.close();
  }

  /** What has arrived of it: nobody plans two sessions at the same time with the same person. */
  private async find(sent: ScheduledEventDetail[], otherId: number) {
    for (const planned of sent) {
      const start = instantOf(planned.startDate, planned.startTime, planned.timezone);
      const [from, to] = [toUtcText(start)!, toUtcText(start.plus({ days: firstTimeDays }))!];
      const { scheduledEvents } = await this.schedulingService.getScheduledEventsByDateRange(from, to);
      const found = scheduledEvents.find(event => {
        const { scheduledByMe, participantAttendee } = this.schedulingService.getAttendeesAndScheduleByMe(event);
        const isWithThem = scheduledByMe && Number(participantAttendee?.user.id) === otherId;
        return isWithThem && !hasAttendeeDeclined(event) && isPlannedAs(event, planned);
      });
      if (found) return found;
    }
    return undefined;
  }

  /** The person's own, else the phone's, as far as sessions can be planned by it. */
  private async findTimezone(): Promise<string> {
    const account = await this.accountService.account().catch(() => null);
    const options = this.timezones.generateTimezoneInfoOptions();
    const wanted = account?.timezone || now().zoneName;
    return (options.find(({ value }) => value === wanted) ?? options[0]!).value;
  }

  private async loadParticipants(): Promise<void> {
    const name: AgreementListName = this.isCarer ? 'myClients' : 'myWorkers';
    try {
      this.participants.set((await this.agreementsService.getActiveAgreementList(name))[name].nodes);
    } catch (failure) {
      console.error('Failed to retrieve participants in plan session', describeFailure(failure));
      await this.overlays.tellFailure(failure);
    }
  }
}
