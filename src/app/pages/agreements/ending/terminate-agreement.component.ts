import { Component, inject, input } from '@angular/core';
import type { EditableAgreement } from '@domains/agreements/agreement-record';
import { FeedbackService } from '@domains/feedback/feedback.service';
import { OverlaysService } from '@core/overlays/overlays.service';
import { injectCloseOwnModal } from '@core/overlays/own-modal';
import { AuthService } from '@core/session';
import { injectOwnPage } from '@core/routes/own-page';
import { SingleFlight } from '@core/util/single-flight';
import { NavController } from '@ionic/angular/nav-controller';
import { ButtonComponent } from '@shared/button/button.component';
import { DialogFrameComponent } from '@shared/dialog-frame/dialog-frame.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { IonIcon } from '@shared/icons/icon.component';

/** An agreement has ended: time for a review. */
@Component({
  selector: 'app-terminate-agreement',
  imports: [ButtonComponent, DialogFrameComponent, HeadingComponent, IonIcon],
  template: `
    @let name = agreement().otherUser.displayName;
    <app-dialog-frame title="Terminated agreement" isEdgeToEdge>
      <p class="done">
        <ion-icon name="zv-checkmark-circle-2-line" aria-hidden="true" />You’ve terminated the agreement with {{ name }}
      </p>
      <div class="ion-padding">
        @if (isClient) {
          <zelvo-heading heading="h2">Rate and review {{ name }}?</zelvo-heading>
          <p>Your rating and review helps other customers find the right support for them.</p>
        } @else {
          <zelvo-heading heading="h2">Request a rating and review from {{ name }}?</zelvo-heading>
          <p>We’ll send an email to {{ name }} to leave you a rating and review.</p>
        }
      </div>
      <div class="buttons stacked">
        <zelvo-button expand="block" (onClick)="review()">{{
          isClient ? 'Review ' + name : 'Send request'
        }}</zelvo-button>
        <zelvo-button category="outline" expand="block" (onClick)="closeModal()">Cancel</zelvo-button>
      </div>
    </app-dialog-frame>
  `,
  styles: `
    .done {
      display: flex;
      gap: 0.75rem;
      margin: 0;
      padding: var(--ion-padding);
      background: var(--zv-green-50);
    }
    ion-icon {
      flex: none;
      width: 1.5rem;
      height: 1lh;
      color: var(--zv-green-500);
    }
  `,
})
export class TerminateAgreementComponent {
  private readonly overlays = inject(OverlaysService);
  private readonly feedbackService = inject(FeedbackService);
  private readonly navController = inject(NavController);
  private readonly ownPage = injectOwnPage();
  private readonly flight = new SingleFlight();
  /** Any other way out leads back to the agreement. */
  readonly closeModal = injectCloseOwnModal<'review'>();

  readonly agreement = input.required<Pick<EditableAgreement, 'otherUser'>>();

  protected readonly isClient = inject(AuthService).userIs('consumer');

  protected review(): Promise<void> {
    return this.flight.run(async () => {
      const { id, displayName } = this.agreement().otherUser;
      if (this.isClient) {
        await this.closeModal('review');
        await this.navController.navigateForward(`/feedback/${id}`);
        return;
      }
      try {
        await this.overlays.busy('Loading...', () => this.feedbackService.requestFeedback(id));
      } catch (failure) {
        return this.overlays.tellFailure(failure);
      }
      if (!this.ownPage.isOnTop()) return;
      const alert = await this.overlays.alert({
        header: 'Request sent',
        message: `Once ${displayName} submits their review, it’ll be checked by our trust and safety team before it's visible on your profile.`,
        buttons: ['Close'],
      });
      await alert.closed;
      if (await this.closeModal('review')) await this.navController.navigateRoot('/tabs/manage-clients?tab=agreements');
    });
  }
}
