import { Component, computed, input } from '@angular/core';
import { injectCloseOwnModal } from '@core/overlays/own-modal';
import { ButtonComponent } from '@shared/button/button.component';
import { CREATE_LMJ_PATH, type SessionReplacementJobBannerType } from '../session-names';
import { SessionQuestionComponent } from '../session-question.component';
import { regularOffer, soonOffer } from './offer-words';

/** Asks a client whose session won't take place whether they want a job in its place, and which. */
@Component({
  selector: 'app-find-replacement-support-provider-dialog',
  imports: [ButtonComponent, SessionQuestionComponent],
  template: `
    <app-session-question [heading]="words().heading">
      @if (isCancellationDateEnabled()) {
        <p>{{ words().text }}</p>
      } @else {
        <p>
          We'll pre-fill a Last Minute job draft from session details in your calendar for you to edit and post to find
          a replacement worker.
        </p>
        <zelvo-button category="link" (onClick)="close(paths.HowItWorks)">How Last Minute jobs work</zelvo-button>
      }
      <div slot="buttons" class="buttons stacked">
        <zelvo-button expand="block" (onClick)="close(isRegular() ? 'RegularJob' : paths.PostForm)">{{
          isCancellationDateEnabled() ? 'Find worker' : 'Create Last Minute Job'
        }}</zelvo-button>
        <zelvo-button category="outline" expand="block" (onClick)="close()">No, thanks</zelvo-button>
      </div>
    </app-session-question>
  `,
  styles: ':host { display: contents; }',
})
export class FindReplacementSupportProviderDialogComponent {
  readonly closeModal = injectCloseOwnModal<{ redirectToJobCreation?: string }>();

  readonly isCancellationDateEnabled = input(false);
  readonly replacementType = input<SessionReplacementJobBannerType>('create_lmj');

  protected readonly paths = CREATE_LMJ_PATH;
  protected readonly isRegular = computed(
    () => this.isCancellationDateEnabled() && this.replacementType() === 'create_regular_job',
  );
  protected readonly words = computed(() => (this.isRegular() ? regularOffer : soonOffer));

  protected close(redirectToJobCreation?: string): void {
    void this.closeModal({ redirectToJobCreation });
  }
}
