import { inject, Service } from '@angular/core';
import { type EditableAgreement, WEEK_DAYS } from '@domains/agreements/agreement-record';
import { describeFailure } from '@core/api';
import { SendOnce } from '@core/api/send-once.service';
import { dateText, fromTwelveHours, inZone, now, onDevice, toTwentyFourHours, toUtcText } from '@core/dates';
import { InboxService } from '@domains/chat/inbox.service';
import { UserFeedbackService } from '@shared/experience-feedback/user-feedback.service';
import { JobsService } from '@domains/jobs/jobs.service';
import { ModalDialogService } from '@core/overlays/modal-dialog.service';
import { OverlaysService } from '@core/overlays/overlays.service';
import { actionFailed } from '@core/overlays/texts';
import { SchedulingService } from '@domains/scheduling/scheduling.service';
import { firstValueFrom } from 'rxjs';

/** What a client is asked once they have accepted an agreement. */
@Service()
export class AgreementFollowUpsService {
  private readonly inboxService = inject(InboxService);
  private readonly jobsService = inject(JobsService);
  private readonly schedulingService = inject(SchedulingService);
  private readonly userFeedbackService = inject(UserFeedbackService);
  private readonly dialogs = inject(ModalDialogService);
  private readonly overlays = inject(OverlaysService);
  private readonly sending = inject(SendOnce);

  /** Whether the client has found whom they were looking for. */
  async offerToMarkTheJobFilled(): Promise<boolean> {
    const { AgreementJobFilledComponent } = await import('./agreement-job-filled.component');
    const popover = await this.overlays.popover({ component: AgreementJobFilledComponent, translucent: true });
    return !!(await popover.closed).data;
  }

  /** What to tell everybody else who applied; nothing when the client writes to them one by one. */
  async offerToNotifyWorkers(): Promise<string | undefined> {
    const { AgreementNotifyWorkersComponent } = await import('./agreement-notify-workers.component');
    const popover = await this.overlays.popover<string>({
      component: AgreementNotifyWorkersComponent,
      translucent: true,
    });
    return (await popover.closed).data;
  }

  async fulfillJob({ id, job }: EditableAgreement, message?: string): Promise<void> {
    if (!job) return;
    const change = { action: 'fulfil' as const, message: message ?? null, agreementId: message ? id : null };
    const send = (): Promise<unknown> => this.jobsService.updatePostedJobStatus(job, change);
    const isFilled = async () =>
      (await this.jobsService.getPostedJobDetailsById(job.id))?.status?.clientStatus === 'fulfilled';
    try {
      await this.overlays.busy('Loading...', () => this.sending.run(`filled job ${job.id}`, send, isFilled));
    } catch (failure) {
      await this.overlays.tellFailure(failure, actionFailed);
    }
  }

  /** Sessions that are planned already may follow the new times. */
  async checkScheduledEventsUpdate(agreement: EditableAgreement): Promise<void> {
    const { AgreementSessionActionEnum, UpdateAgreementSessionsModalComponent } =
      await import('./update-agreement-sessions-modal.component');
    this.dialogs
      .addDialogToQueue({
        component: UpdateAgreementSessionsModalComponent,
        cssClass: 'fullpage-modal',
      })
      .subscribe(({ data }) => {
        if (data?.action === AgreementSessionActionEnum.KEEP_BOTH) {
          void this.changeSessions(() => this.addSessions(agreement));
        }
        if (data?.action === AgreementSessionActionEnum.REPLACE) {
          void this.changeSessions(() => this.schedulingService.replaceSessionsFromAgreement(agreement.id));
        }
      });
  }

  /** Added twice, they would stand twice in both calendars. */
  private addSessions(agreement: EditableAgreement): Promise<unknown> {
    const add = () => this.schedulingService.createSessionsFromAgreement(agreement.id);
    return this.sending.run(`sessions of agreement ${agreement.id}`, add, () => this.arePlanned(agreement));
  }

  /** Whether each of the accepted times is planned by now: the first week shows them all. */
  private async arePlanned({ id, agreementAmendment }: EditableAgreement): Promise<boolean> {
    const { daysAndTimes, expectedStartDate } = agreementAmendment!;
    const agreed = onDevice(expectedStartDate);
    const first = agreed > now() ? agreed : now();
    const [from, to] = [first, first.plus({ weeks: 1 })].map(time => toUtcText(time)!);
    const { scheduledEvents } = await this.schedulingService.getScheduledEventsByDateRange(from!, to!);
    const planned = scheduledEvents
      .filter(({ scheduleType }) => scheduleType?.agreementId === id)
      .map(({ startingAt, endingAt, timezone }) => {
        const [start, end] = [startingAt, endingAt].map(text => inZone(text, timezone));
        return [start!.weekday, dateText(start!, 'time24'), dateText(end!, 'time24')].join();
      });
    return WEEK_DAYS.every((day, index) =>
      (daysAndTimes?.[day]?.expectedSessions ?? []).every(({ startAt, endAt }) => {
        const times = [startAt, endAt].map(text => toTwentyFourHours(fromTwelveHours(text)));
        return planned.includes([index + 1, ...times].join());
      }),
    );
  }

  /** The question comes only once. */
  private async changeSessions(change: () => Promise<unknown>): Promise<void> {
    try {
      await change();
    } catch (failure) {
      console.error('Error updating agreement sessions on amendment', describeFailure(failure));
      if (await this.overlays.offerRetry(failure)) await this.changeSessions(change);
    }
  }

  /** At most one of two: the news about group chats, or the question how the app does. */
  async checkNudgeAfterAcceptAgreement(): Promise<void> {
    try {
      const { isEligible, canShowGroupChatInfo } = await firstValueFrom(this.inboxService.groupChatAdoption);
      if (isEligible && canShowGroupChatInfo) {
        const { CreateGroupEligibleModalComponent } = await import('./create-group-eligible-modal.component');
        this.dialogs.addDialogToQueue({ component: CreateGroupEligibleModalComponent });
        await firstValueFrom(this.inboxService.groupChatReadInfoRead(), { defaultValue: false });
      } else if (await this.userFeedbackService.canShowMobileRatingPrompt()) {
        const { UserExperienceFeedbackModalComponent } =
          await import('@shared/experience-feedback/user-experience-feedback-modal.component');
        this.dialogs.addDialogToQueue({ component: UserExperienceFeedbackModalComponent });
      }
    } catch (failure) {
      await this.overlays.tellFailure(failure);
    }
  }
}
