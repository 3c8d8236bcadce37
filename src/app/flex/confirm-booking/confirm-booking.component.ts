import { Component, inject, input } from '@angular/core';
import { OverlaysService } from '@core/overlays/overlays.service';
import { injectCloseOwnModal } from '@core/overlays/own-modal';
import { actionFailed } from '@core/overlays/texts';
import { SingleFlight } from '@core/util/single-flight';
import { NavController } from '@ionic/angular/nav-controller';
import { type Avatar, UserAvatarGqlComponent } from '@shared/avatars/user-avatar-gql.component';
import { IonIcon } from '@shared/icons/icon.component';
import { FlexJobsService } from '../flex-jobs.service';
import { LastMinuteDialogComponent } from '../pieces/last-minute-dialog.component';

/** The client books one worker for a Last Minute job. */
@Component({
  selector: 'app-confirm-booking',
  imports: [IonIcon, LastMinuteDialogComponent, UserAvatarGqlComponent],
  template: `
    <app-last-minute-dialog no="Cancel" yes="Confirm" (agreed)="confirmBooking()">
      @if (name() && jobId() && user_id()) {
        <div class="picture" aria-hidden="true">
          <user-avatar-gql [avatar]="avatar()" [name]="name()" [size]="164" />
        </div>
        <h2 class="h1">
          Confirm booking with <span class="figures">{{ name() }}</span>
        </h2>
        <p class="question">Notify {{ name() }} that you have accepted their offer?</p>
        <p class="others">
          <ion-icon name="zv-people-line" aria-hidden="true" />
          <span>Other workers who have made offers will be notified that the job is filled.</span>
        </p>
      }
    </app-last-minute-dialog>
  `,
  styleUrl: './confirm-booking.component.scss',
})
export class ConfirmBookingComponent {
  private readonly overlays = inject(OverlaysService);
  private readonly navController = inject(NavController);
  private readonly flexJobsService = inject(FlexJobsService);
  private readonly closeModal = injectCloseOwnModal();
  private readonly flight = new SingleFlight();

  readonly name = input<string | null>();
  readonly jobId = input<string>();
  readonly user_id = input<string>();
  readonly avatar = input<Avatar | null>();
  /** Whether the offer is still the one that the client read. */
  readonly isStanding = input<() => boolean>();

  protected confirmBooking(): Promise<void> {
    return this.flight.run(async () => {
      const [id, workerId] = [this.jobId(), this.user_id()];
      if (!id || !workerId) return;
      const isStanding = this.isStanding()?.() ?? true;
      await this.closeModal();
      if (!isStanding) return this.overlays.tellFailure(undefined, actionFailed);
      try {
        const booking = { id, workerId, action: 'accept' } as const;
        const answer = await this.overlays.busy('Loading...', () => this.flexJobsService.flexJobClientAction(booking));
        if (!answer) return await this.overlays.tellFailure(undefined, actionFailed);
        const queryParams = { redirectUrl: '/tabs/jobs' };
        await this.navController.navigateForward(['/flex/jobs/booked/consumer', id], { queryParams });
      } catch (failure) {
        await this.overlays.tellFailure(failure, actionFailed);
      }
    });
  }
}
