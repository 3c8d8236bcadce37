import { Component, computed, inject, input, signal } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { AgreementsService } from '@domains/agreements/agreements.service';
import { PostJobsDialogsService } from '@domains/post-jobs/post-jobs-dialogs.service';
import { OverlaysService } from '@core/overlays/overlays.service';
import { injectCloseOwnModal } from '@core/overlays/own-modal';
import { InvitedInEnum } from '@domains/scheduling/invited-in';
import type { Attendee } from '@domains/scheduling/planned-session';
import { SchedulingDialogsService } from '@domains/scheduling/scheduling-dialogs.service';
import { SchedulingService } from '@domains/scheduling/scheduling.service';
import { SingleFlight } from '@core/util/single-flight';
import { NavController } from '@ionic/angular/nav-controller';
import { ButtonComponent } from '@shared/button/button.component';
import { InputComponent } from '@shared/input/input.component';
import { RadioGroupComponent } from '@shared/radio-group/radio-group.component';
import { SessionQuestionComponent } from '../session-question.component';

const CancellationHelpOptionEnum = {
  Message: 'message_to_find_new_time.',
  Reschedule: 'reschedule_session',
  CreateJob: 'create_job',
  ContactZelvo: 'contact_zelvo_help',
  Nothing: 'nothing',
} as const;
type CancellationHelpOption = (typeof CancellationHelpOptionEnum)[keyof typeof CancellationHelpOptionEnum];

/** After a client's session is gone: the next step. */
@Component({
  selector: 'app-session-cancellation-help',
  imports: [ButtonComponent, FormsModule, InputComponent, RadioGroupComponent, SessionQuestionComponent],
  template: `
    <app-session-question heading="It looks like your plans have changed.">
      <zelvo-input noBorder label="What would you like to do next?">
        <zv-radio-group [options]="options()" [(ngModel)]="chosen" />
      </zelvo-input>
      <div slot="buttons" class="buttons">
        <zelvo-button expand="block" (onClick)="submit()">Submit</zelvo-button>
        <zelvo-button category="outline" expand="block" (onClick)="close()">Close</zelvo-button>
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
export class SessionCancellationHelpComponent {
  private readonly schedulingService = inject(SchedulingService);
  private readonly agreementsService = inject(AgreementsService);
  private readonly dialogs = inject(SchedulingDialogsService);
  private readonly postJobsDialogs = inject(PostJobsDialogsService);
  private readonly overlays = inject(OverlaysService);
  private readonly navController = inject(NavController);
  protected readonly close = injectCloseOwnModal();
  private readonly going = new SingleFlight();

  readonly participantAttendee = input<Attendee>();
  readonly channelUrl = input('');

  protected readonly chosen = signal<CancellationHelpOption>(CancellationHelpOptionEnum.Message);
  protected readonly options = computed(() => {
    const user = this.participantAttendee()?.user;
    if (!user?.id) return [];
    return [
      { id: CancellationHelpOptionEnum.Message, name: `Message ${user.firstName} to find a new time.` },
      { id: CancellationHelpOptionEnum.Reschedule, name: `Reschedule a session with ${user.firstName}.` },
      { id: CancellationHelpOptionEnum.CreateJob, name: 'Create a job to find someone else who can support me.' },
      { id: CancellationHelpOptionEnum.ContactZelvo, name: 'Contact Zelvo for help.' },
      { id: CancellationHelpOptionEnum.Nothing, name: 'Nothing, thank you.' },
    ];
  });

  /** What it opens shows once this question is gone. */
  protected submit(): Promise<void> {
    return this.going.run(async () => {
      const chosen = this.chosen();
      if (chosen === CancellationHelpOptionEnum.Message) return this.openConversation();
      await this.close();
      switch (chosen) {
        case CancellationHelpOptionEnum.Reschedule:
          return void this.dialogs.plan(InvitedInEnum.InCalendar, this.participantAttendee()?.user.id);
        case CancellationHelpOptionEnum.CreateJob:
          await this.postJobsDialogs.chooseJobType();
          return this.schedulingService.closeWaitingModal();
        case CancellationHelpOptionEnum.ContactZelvo:
          return this.dialogs.contact();
      }
    });
  }

  private async openConversation(): Promise<void> {
    try {
      const url = this.channelUrl() || (await this.findChannelUrl());
      if (!url) throw new Error('There is no conversation with this person');
      this.schedulingService.closeWaitingModal();
      await this.close();
      await this.navController.navigateForward(`/conversation/${url}`);
    } catch (failure) {
      await this.overlays.tellFailure(failure);
    }
  }

  /** The session that knew it is gone; the agreement knows it, too. */
  private async findChannelUrl(): Promise<string | null | undefined> {
    const { myWorkers } = await this.agreementsService.getAgreementList('myWorkers');
    const otherId = this.participantAttendee()?.user.id;
    return myWorkers.nodes.find(({ otherUser }) => otherUser?.id === otherId)?.conversation?.sendbirdChannelDetail
      ?.channelUrl;
  }
}
