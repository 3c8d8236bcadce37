import { Component, inject } from '@angular/core';
import { PostJobsDialogsService } from '@domains/post-jobs/post-jobs-dialogs.service';
import { injectCloseOwnModal } from '@core/overlays/own-modal';
import { SingleFlight } from '@core/util/single-flight';
import { ButtonComponent } from '@shared/button/button.component';
import { DialogFrameComponent } from '@shared/dialog-frame/dialog-frame.component';
import { HeadingComponent } from '@shared/heading/heading.component';

/** Invites a client, once, to look for more support. */
@Component({
  selector: 'app-prompt-post-a-new-job-modal',
  imports: [ButtonComponent, DialogFrameComponent, HeadingComponent],
  template: `
    <app-dialog-frame>
      <zelvo-heading heading="h1" headingStyle="h2">Looking for more types of support?</zelvo-heading>
      <p>
        Every week, hundreds of workers join Zelvo offering a wide range of support activities and professional services
        from social support, transport, cleaning and gardening to personal care, nursing and more. Post a job to connect
        with workers in your area.
      </p>
      <div class="buttons stacked">
        <zelvo-button expand="block" (onClick)="postAJobHandler()">Post a job</zelvo-button>
        <zelvo-button category="outline" expand="block" (onClick)="dismiss()">No thanks</zelvo-button>
      </div>
    </app-dialog-frame>
  `,
  styles: `
    :host {
      display: contents;
    }
  `,
})
export class PromptPostANewJobModalComponent {
  private readonly postJobsDialogs = inject(PostJobsDialogsService);
  protected readonly dismiss = injectCloseOwnModal();
  private readonly leaving = new SingleFlight();

  protected postAJobHandler(): void {
    void this.leaving.run(async () => {
      await this.dismiss();
      await this.postJobsDialogs.chooseJobType();
    });
  }
}
