import { Component, computed, inject, input, output } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { ChatService } from '@domains/chat/chat.service';
import { OverlaysService } from '@core/overlays/overlays.service';
import { PostJobsDialogsService } from '@domains/post-jobs/post-jobs-dialogs.service';
import { PostJobsService } from '@domains/post-jobs/post-jobs.service';
import { NavController } from '@ionic/angular/nav-controller';
import { HeadingComponent } from '@shared/heading/heading.component';
import { StepFrame } from '@shared/step-frame/step-frame';
import { map } from 'rxjs';

/** The frame of every page on which a client writes a job. Its header's back button is the way out of the wizard. */
@Component({
  selector: 'app-job-post-frame',
  imports: [HeadingComponent, StepFrame],
  template: `
    <app-step-frame
      previousLabel="Back"
      [title]="title"
      [progress]="place() + ' of ' + steps.total()"
      [isSaved]="isSaved()"
      [back]="exitAlertbox"
      [phoneBack]="toPreviousStep"
      [nextId]="nextId()"
      [nextLabel]="nextLabel()"
      (previous)="previous.emit()"
      (next)="next.emit()"
    >
      <zelvo-heading heading="h2" color="purple-500" class="ion-padding-horizontal">{{ heading() }}</zelvo-heading>
      <ng-content />
    </app-step-frame>
  `,
  styles: `
    :host {
      display: contents;
    }
    zelvo-heading {
      margin-block: 1.5rem 1rem;
    }
  `,
})
export class JobPostFrameComponent {
  private readonly postJobsService = inject(PostJobsService);
  private readonly dialogs = inject(PostJobsDialogsService);
  private readonly overlays = inject(OverlaysService);
  private readonly navController = inject(NavController);
  private readonly chatService = inject(ChatService);

  readonly step = input.required<string>();
  readonly heading = input.required<string>();
  readonly nextLabel = input('Continue');
  readonly nextId = input<string>();
  readonly previous = output();
  readonly next = output();

  protected readonly steps = this.postJobsService.steps;
  protected readonly place = computed(() => this.steps.place(this.step()));
  protected readonly title = this.titleOfFlow();
  /** The pages below may be steps that the job no longer has. */
  protected readonly toPreviousStep = () => this.previous.emit();
  /** The person learns of a save that this page made. */
  private readonly hasSaved = toSignal(this.postJobsService.saved$.pipe(map(() => true)), { initialValue: false });
  protected readonly isSaved = computed(() => this.hasSaved() && !this.postJobsService.current().isUnsaved);

  readonly exitAlertbox = async (): Promise<void> => {
    // Nothing is left to be written: the job stands among those that can be shared in the chat.
    if (this.postJobsService.current().state === 'unshared') return this.exitToChat();
    this.postJobsService.passPendingChanges();
    const { jobType, isUnsaved } = this.postJobsService.current();
    const isPrivate = jobType === 'private';
    const wantsToLeave = await this.overlays.ask(
      isUnsaved
        ? {
            header: isPrivate ? 'Share a job later?' : 'Post a job later?',
            message:
              'Please note that your job post progress has not been saved. You will need to start again if you exit.',
            no: isPrivate ? 'CANCEL' : 'CONTINUE',
            yes: isPrivate ? 'OK' : 'EXIT',
          }
        : {
            header: 'Exit your saved job?',
            message:
              'Your job in progress is automatically saved. You can continue creating this job now or exit and resume later.',
            no: 'CONTINUE',
            yes: 'EXIT',
          },
    );
    if (!wantsToLeave) return;
    // The last words may be on their way still.
    if (!isUnsaved && !(await this.postJobsService.isSaved())) return this.exitAlertbox();
    await (isPrivate ? this.exitToChat() : this.exitToJobs());
  };

  private titleOfFlow(): string {
    const { state, jobType } = this.postJobsService.current();
    if (state === 'begun') return 'Support activities';
    if (state === 'posted') return jobType === 'public' ? 'Edit your job' : 'Post to local workers';
    return jobType === 'public' ? 'Post a Job' : 'Share a job privately';
  }

  private async exitToJobs(): Promise<void> {
    this.postJobsService.leave();
    await this.navController.navigateRoot('/tabs/jobs/consumer');
    await this.dialogs.chooseJobType();
  }

  /** The job stays open until it is known where the chat is. */
  private async exitToChat(): Promise<void> {
    const { workerId, conversation } = this.postJobsService.current();
    if (!workerId && !conversation) {
      this.postJobsService.leave();
      await this.navController.navigateRoot('/tabs/jobs/consumer');
      return;
    }
    try {
      const channelUrl = workerId ? await this.findChannel(workerId) : conversation!.channelUrl;
      this.postJobsService.leave();
      const queryParams = workerId ? { showConversationStarter: true, workerId } : { attachJobDescriptionMode: true };
      await this.navController.navigateRoot(['/conversation', channelUrl], { queryParams });
    } catch (failure) {
      await this.overlays.tellFailure(failure);
    }
  }

  private async findChannel(workerId: string): Promise<string> {
    const answer = await this.overlays.busy('Loading...', () => this.chatService.createOneToOneChannel(workerId));
    const channelUrl = answer?.sendbirdChannelDetail?.channelUrl;
    if (!channelUrl) throw new Error(`There is no channel for worker ${workerId}`);
    return channelUrl;
  }
}
