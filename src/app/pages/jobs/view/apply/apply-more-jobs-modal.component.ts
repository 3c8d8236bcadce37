/*
 * Congratulates a worker on an application and offers the next steps that the back end supplies in
 * `modalData`. Each way out closes the modal first and navigates afterwards: `leave`, which the
 * dialog frame receives, goes to the home tab, and a button goes where its action says.
 */
import { Component, inject, input } from '@angular/core';
import { brandImage } from '@core/config/app-config';
import type { JobRepliedModalFields } from '@domains/jobs/jobs.service';
import { injectCloseOwnModal } from '@core/overlays/own-modal';
import { AnalyticsService, AnalyticsServicesNameEnum } from '@core/services/analytics/analytics.service';
import { NavController } from '@ionic/angular/nav-controller';
import { ButtonComponent } from '@shared/button/button.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { DialogFrameComponent } from '@shared/dialog-frame/dialog-frame.component';

/**
 * The back end's list may be missing, so null is stripped before the type of one entry is taken.
 */
type Action = NonNullable<JobRepliedModalFields['ctaActions']>[number];

/** After an application: what the back end suggests to do next. */
@Component({
  selector: 'app-apply-more-jobs-modal',
  imports: [DialogFrameComponent, ButtonComponent, HeadingComponent],
  template: `
    @let data = modalData();
    <app-dialog-frame [leave]="leave">
      <div class="column">
        <img alt="" aria-hidden="true" [src]="picture" />
        <zelvo-heading class="text-center" heading="h1" headingStyle="h3"
          >Great work applying for this job!</zelvo-heading
        >
        <p class="text-center">
          Clients can be managing applications from many support workers and may not respond straight away.
        </p>
        @if (data) {
          <zelvo-heading heading="h2" headingStyle="h4" [icon]="'zv-' + data.iconName">{{ data.title }}</zelvo-heading>
          <ol>
            @for (item of data.listItems; track $index) {
              <li [innerHTML]="item"></li>
            }
          </ol>
        }
      </div>
      <div class="buttons stacked">
        @for (action of data?.ctaActions; track $index) {
          <zelvo-button
            expand="block"
            [category]="action.ctaType === 'primary' ? 'orange-500' : 'outline'"
            (onClick)="onSubmit(action)"
            >{{ action.ctaText }}</zelvo-button
          >
        }
      </div>
    </app-dialog-frame>
  `,
  styles: `
    :host {
      display: contents;
    }
    .column {
      max-width: 38rem;
      margin: 0 auto;
    }
    img {
      display: block;
      width: 10rem;
      margin: 0 auto 1rem;
    }
    ol {
      padding-inline-start: 1.5rem;
    }
    li {
      margin-bottom: 0.5rem;
      padding-inline-start: 0.5rem;
    }
  `,
})
export class ApplyMoreJobsModalComponent {
  private readonly closeModal = injectCloseOwnModal();
  private readonly navController = inject(NavController);
  private readonly analytics = inject(AnalyticsService);

  /**
   * Without data the suggested title, the list and the buttons are left out; the picture and the
   * congratulation stay, and `leave` is then the way out.
   */
  readonly modalData = input<JobRepliedModalFields | null>();

  protected readonly picture = brandImage('paper-plane.svg');

  /**
   * An arrow function, because the frame gets it as a value and calls it on its own; a plain
   * method would lose `this`.
   */
  protected readonly leave = async (): Promise<void> => {
    await this.closeModal();
    await this.navController.navigateForward('/tabs/home');
  };

  protected async onSubmit({ ctaText, ctaLink }: Action): Promise<void> {
    // The modal is closed before the page beneath it changes, and also when the action's text
    // matches neither case below.
    await this.closeModal();
    // The step is chosen by the exact text of the button, so these words have to match those in
    // `modalData`. Another text only closes the modal.
    if (ctaText === 'Apply for more jobs') {
      this.analytics.track('Sp_applymorejobs_clicked', {}, AnalyticsServicesNameEnum.SEGMENT_SERVICE);
      // The `!` only satisfies the type: both actions are expected to bring a link, and nothing
      // checks it at run time.
      await this.navController.navigateForward(ctaLink!);
    } else if (ctaText === 'Find Last Minute jobs') {
      // `flex` travels in the navigation's state, so it doesn't appear in the address.
      await this.navController.navigateForward(ctaLink!, { state: { id: 'flex' } });
    }
  }
}
