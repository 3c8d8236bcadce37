import { Component, computed, inject, input, signal } from '@angular/core';
import { LastMinuteDialogsService } from '@domains/last-minute/last-minute-dialogs.service';
import { SingleFlight } from '@core/util/single-flight';
import { NavController } from '@ionic/angular/nav-controller';
import { UserAvatarGqlComponent } from '@shared/avatars/user-avatar-gql.component';
import { ButtonComponent } from '@shared/button/button.component';
import { IonIcon } from '@shared/icons/icon.component';
import type { Bid } from '../flex-jobs.service';
import { HourlyRatePipe } from './hourly-rate.pipe';
import { MessageButtonComponent } from './message-button.component';

const longComment = 200;

/** A worker's offer for a Last Minute job, to book; or the worker who was booked, to write to. */
@Component({
  selector: 'app-worker-bid',
  imports: [ButtonComponent, HourlyRatePipe, IonIcon, MessageButtonComponent, UserAvatarGqlComponent],
  templateUrl: './worker-bid.component.html',
  styleUrl: './worker-bid.component.scss',
})
export class WorkerBidComponent {
  private readonly navController = inject(NavController);
  private readonly dialogs = inject(LastMinuteDialogsService);
  private readonly flight = new SingleFlight();

  readonly bid = input<Bid | null>();
  /** The job is still open. */
  readonly noMsg = input(false);
  readonly channelUrl = input<string | null>();

  protected readonly showViewMore = computed(() => (this.bid()?.comment?.length ?? 0) > longComment);
  protected readonly readMore = signal(false);

  protected viewProfile(workerId: string): void {
    void this.navController.navigateForward(['/search/view', workerId, { job_id: this.bid()?.postedJob?.id }]);
  }

  protected book({ id, truncatedName: name, avatar }: NonNullable<Bid['user']>): Promise<void> {
    return this.flight.run(async () => {
      const { amount, postedJob } = this.bid()!;
      if (postedJob) await this.dialogs.confirmBooking({ jobId: postedJob.id, worker: { id, name, avatar }, amount });
    });
  }
}
