import { inject, Service } from '@angular/core';
import type { EditableAgreement } from '@domains/agreements/agreement-record';
import { Delivery, describeFailure } from '@core/api';
import { now, toUtcText } from '@core/dates';
import { InboxService } from '@domains/chat/inbox.service';
import { UserFeedbackService } from '@shared/experience-feedback/user-feedback.service';
import { JobsService } from '@domains/jobs/jobs.service';
import { ModalDialogService } from '@core/overlays/modal-dialog.service';
import { OverlaysService } from '@core/overlays/overlays.service';
import { actionFailed } from '@core/overlays/texts';
import { SchedulingService } from '@domains/scheduling/scheduling.service';
import { firstValueFrom } from 'rxjs';

const sessionsAheadDays = 62;

/** What a client is asked once they have accepted an agreement. */
@Service()
export class AgreementFollowUpsService {
  private readonly inboxService = inject(InboxService);
  private readonly jobsService = inject(JobsService);
  private readonly schedulingService = inject(SchedulingService);
  private readonly userFeedbackService = inject(UserFeedbackService);
  private readonly dialogs = inject(ModalDialogService);
  private readonly overlays = inject(OverlaysService);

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
    try {
      await this.overlays.busy('Loading...', () => this.jobsService.updatePostedJobStatus(job, change));
    } catch (failure) {
      await this.overlays.tellFailure(failure, actionFailed);
    }
  }

  /** Sessions that are planned already may follow the new times. */
  async checkScheduledEventsUpdate({ id }: EditableAgreement): Promise<void> {
    const { AgreementSessionActionEnum, UpdateAgreementSessionsModalComponent } =
      await import('./update-agreement-sessions-modal.component');
    this.dialogs
      .addDialogToQueue({
        component: UpdateAgreementSessionsModalComponent,
        cssClass: 'fullpage-modal',
      })
      .subscribe(({ data }) => {
        if (data?.action === AgreementSessionActionEnum.KEEP_BOTH) {
          void this.changeSessions(this.addSessions(id));
        }
        if (data?.action === AgreementSessionActionEnum.REPLACE) {
          void this.changeSessions(() => this.schedulingService.replaceSessionsFromAgreement(id));
        }
      });
  }

  /** Added twice, they would stand twice in both calendars: after a lost answer, new ones tell that they have arrived. */
  private addSessions(agreementId: string): () => Promise<unknown> {
    const delivery = new Delivery<unknown>();
    let before: string[] | undefined;
    const read = async () => {
      const [from, to] = [now(), now().plus({ days: sessionsAheadDays })].map(time => toUtcText(time)!);
      const { scheduledEvents } = await this.schedulingService.getScheduledEventsByDateRange(from!, to!);
      return scheduledEvents
        .filter(({ scheduleType }) => scheduleType?.agreementId === agreementId)
        .map(({ derivedUniqueId }) => derivedUniqueId);
    };
    return async () => {
      before ??= await read();
      const add = () => this.schedulingService.createSessionsFromAgreement(agreementId);
      return delivery.run(add, async () => (await read()).find(key => !before!.includes(key)));
    };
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
