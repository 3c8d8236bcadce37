import { Component, inject, signal } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { type AbstractControl, FormControl, FormGroup, ReactiveFormsModule, Validators } from '@angular/forms';
import { ActivatedRoute } from '@angular/router';
import { describeFailure, GraphQlErrorCode, hasGraphQlErrorCode } from '@core/api';
import { SendOnce } from '@core/api/send-once.service';
import type { MeetAndGreetAttributes } from '@core/api/schema.generated';
import { type ConversationDetails, ConversationsService } from '@domains/chat/conversations.service';
import { asWritten, dateText, type DateValue, instantOf, now, onDevice } from '@core/dates';
import { MeetAndGreetService } from '@domains/meet-and-greets/meet-and-greet.service';
import { OverlaysService } from '@core/overlays/overlays.service';
import { notice } from '@core/overlays/plain-alerts';
import { fillInFields } from '@core/overlays/texts';
import { injectOwnPage } from '@core/routes/own-page';
import { AnalyticsService } from '@core/services/analytics/analytics.service';
import { SingleFlight } from '@core/util/single-flight';
import { IonSelect } from '@ionic/angular/ion-select';
import { IonSelectOption } from '@ionic/angular/ion-select-option';
import { IonTextarea } from '@ionic/angular/ion-textarea';
import { NavController } from '@ionic/angular/nav-controller';
import { ButtonComponent } from '@shared/button/button.component';
import { DateComponent } from '@shared/date-fields/date.component';
import { TimeComponent } from '@shared/date-fields/time.component';
import { injectShowFirstError } from '@shared/forms/show-first-error';
import { IonIcon } from '@shared/icons/icon.component';
import { InputComponent } from '@shared/input/input.component';
import { MeetingFrameComponent } from '../meeting-frame.component';

const longestPlace = 200;
const noticeHours = 2;

/** One person proposes to another when and how to meet. */
@Component({
  selector: 'app-create-event',
  imports: [
    ButtonComponent,
    DateComponent,
    InputComponent,
    IonIcon,
    IonSelect,
    IonSelectOption,
    IonTextarea,
    MeetingFrameComponent,
    ReactiveFormsModule,
    TimeComponent,
  ],
  templateUrl: './meet-and-greet.page.html',
  styleUrl: './meet-and-greet.page.scss',
})
export class MeetAndGreetPage {
  private readonly conversations = inject(ConversationsService);
  private readonly meetAndGreetService = inject(MeetAndGreetService);
  private readonly analytics = inject(AnalyticsService);
  private readonly overlays = inject(OverlaysService);
  private readonly navController = inject(NavController);
  private readonly conversationId = inject(ActivatedRoute).snapshot.params['id'] as string;
  private readonly showFirstError = injectShowFirstError();
  private readonly sending = new SingleFlight();
  private readonly sendOnce = inject(SendOnce);
  private readonly ownPage = injectOwnPage();

  protected readonly longestPlace = longestPlace;
  protected readonly minutes = Array.from({ length: 12 }, (_, index) => index * 5);
  protected readonly earliest = dateText(now(), 'picker');
  protected readonly conversation = signal<ConversationDetails | undefined>(undefined);
  protected readonly isLoading = signal(true);
  protected readonly types = signal<{ key: string; label: string }[]>([]);

  protected readonly form = new FormGroup({
    scheduled_at_date: new FormControl<DateValue>(null, [Validators.required, isDate]),
    scheduled_at_time: new FormControl<DateValue>(null, [Validators.required, control => this.checkNotice(control)]),
    meeting_type: new FormControl<string | null>(null, Validators.required),
    meeting_place: new FormControl('', { nonNullable: true, validators: Validators.maxLength(longestPlace) }),
  });
  protected readonly type = toSignal(this.form.controls.meeting_type.valueChanges);
  protected readonly place = toSignal(this.form.controls.meeting_place.valueChanges, { initialValue: '' });

  constructor() {
    const { scheduled_at_date, scheduled_at_time, meeting_type } = this.form.controls;
    scheduled_at_date.valueChanges
      .pipe(takeUntilDestroyed())
      .subscribe(() => scheduled_at_time.updateValueAndValidity());
    meeting_type.valueChanges.pipe(takeUntilDestroyed()).subscribe(type => this.setPlaceRule(type));
    void this.loadConversation();
    void this.loadTypes();
  }

  protected send(): Promise<void> {
    return this.sending.run(async () => {
      if (this.form.invalid) {
        this.form.markAllAsTouched();
        const alert = await this.overlays.alert(notice('Invalid Meet and greet', fillInFields));
        await alert.closed;
        return this.showFirstError();
      }
      const { scheduled_at_date, scheduled_at_time, meeting_type, meeting_place } = this.form.getRawValue();
      const start = instantOf(textOf(scheduled_at_date), textOf(scheduled_at_time));
      const attributes = {
        conversationId: Number(this.conversationId),
        scheduledAtTime: dateText(start, 'timeSent'),
        scheduledAtTzoffset: -start.offset,
        scheduledAtDate: dateText(start, 'daySent'),
        meetingPlace: meeting_type === 'virtual' ? '' : meeting_place,
        meetingType: meeting_type!,
      };
      const create = () => this.meetAndGreetService.createMeetAndGreet({ attributes });
      const find = (sent: MeetAndGreetAttributes[]) => this.findInvite(sent);
      let hasEarlierArrived = false;
      const correct = async (arrived: unknown) => {
        hasEarlierArrived = true;
        return arrived;
      };
      try {
        await this.overlays.busy('Loading...', () =>
          this.sendOnce.run<unknown, MeetAndGreetAttributes>(`meet and greet ${this.conversationId}`, create, find, {
            words: attributes,
            correct,
          }),
        );
      } catch (failure) {
        if (!hasGraphQlErrorCode(failure, GraphQlErrorCode.VALIDATION_ERROR)) return this.overlays.tellFailure(failure);
        this.form.controls.scheduled_at_date.setErrors({ tooLate: true });
        return this.showFirstError();
      }
      if (hasEarlierArrived) {
        const text = 'What you have changed since was not sent. Press "Send Invite" again to invite them anew.';
        await this.overlays.alert(notice('Your earlier invite has arrived', text));
        return;
      }
      this.analytics.clicked({ object_type: 'Button', object_target: 'Meet and greet sent' });
      if (!this.ownPage.isOnTop()) return;
      const channelUrl = this.conversation()?.sendbirdChannelDetail?.channelUrl;
      await this.navController.navigateBack(channelUrl ? `/conversation/${channelUrl}` : 'conversations');
    });
  }

  /** The own invite for a time that was sent, if it has arrived though no answer came. */
  private async findInvite(sent: MeetAndGreetAttributes[]): Promise<unknown> {
    const details = await this.conversations.getConversationDetailsById(this.conversationId);
    const meeting = details?.meetAndGreet;
    if (meeting?.status !== 'pending' || meeting.requestor?.id === details?.otherUser?.id) return undefined;
    const start = onDevice(meeting.scheduledAt);
    const [date, time] = [dateText(start, 'daySent'), dateText(start, 'timeSent')];
    return sent.some(one => one.scheduledAtDate === date && one.scheduledAtTime === time) ? meeting : undefined;
  }

  /** Who is invited for today needs time to read it. */
  private checkNotice({ value }: AbstractControl) {
    const date = this.form?.controls.scheduled_at_date.value;
    if (!value || !date) return null;
    const start = instantOf(textOf(date), textOf(value));
    const isTooSoon = start.hasSame(now(), 'day') && start <= now().plus({ hours: noticeHours });
    return isTooSoon ? { tooSoon: true } : null;
  }

  private setPlaceRule(type: string | null): void {
    const { meeting_place } = this.form.controls;
    const isNeeded = !!type && type !== 'virtual' && type !== 'phone_call';
    meeting_place.setValidators(isNeeded ? [Validators.required, Validators.maxLength(longestPlace)] : []);
    meeting_place.updateValueAndValidity();
  }

  private async loadConversation(): Promise<void> {
    try {
      this.conversation.set(await this.conversations.getConversationDetailsById(this.conversationId));
    } catch (failure) {
      console.error('The conversation could not be loaded:', describeFailure(failure));
    }
    this.isLoading.set(false);
  }

  private async loadTypes(): Promise<void> {
    try {
      this.types.set(await this.conversations.getMeetAndGreetMethods());
    } catch (failure) {
      await this.overlays.tellFailure(failure);
    }
  }
}

const textOf = (value: DateValue) => dateText(value, 'picker');

const isDate = ({ value }: AbstractControl<DateValue>) =>
  !value || asWritten(textOf(value)).isValid ? null : { invalidDate: true };
