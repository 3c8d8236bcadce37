import { inject, Service } from '@angular/core';
import { OverlaysService } from '@core/overlays/overlays.service';

interface Booking {
  jobId: string;
  worker: { id: string; name: string | null; avatar?: { small: string | null } | null };
  /** The offered rate that the client has read, if they have. */
  amount?: string | null;
}

/** Opens what belongs to Last Minute jobs over another screen. */
@Service()
export class LastMinuteDialogsService {
  private readonly overlays = inject(OverlaysService);

  /** Once it is booked, the client is led to the job. */
  async confirmBooking({ jobId, worker, amount }: Booking): Promise<void> {
    const { ConfirmBookingComponent } = await import('@flex/confirm-booking/confirm-booking.component');
    await this.overlays.modal({
      component: ConfirmBookingComponent,
      cssClass: 'fullpage-modal',
      showBackdrop: true,
      componentProps: { name: worker.name, jobId, user_id: worker.id, avatar: worker.avatar, amount },
    });
  }

  /** Tells a worker what Last Minute jobs are. */
  async introduce(): Promise<void> {
    const { NotificationFlexAvailabilityComponent } =
      await import('@flex/notification-flex-availability/notification-flex-availability.component');
    await this.overlays.modal({ component: NotificationFlexAvailabilityComponent, cssClass: 'fullpage-modal' });
  }
}
