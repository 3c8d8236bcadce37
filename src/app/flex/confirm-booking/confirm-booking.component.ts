import { Component, inject, input, linkedSignal } from '@angular/core';
import { toObservable, toSignal } from '@angular/core/rxjs-interop';
import { reasonIn } from '@core/api';
import { ShownRecord } from '@core/lists/shown-record';
import { OverlaysService } from '@core/overlays/overlays.service';
import { injectCloseOwnModal } from '@core/overlays/own-modal';
import { notice } from '@core/overlays/plain-alerts';
import { actionFailed } from '@core/overlays/texts';
import { SingleFlight } from '@core/util/single-flight';
import { JobsService, type PostedJob } from '@domains/jobs/jobs.service';
import { NavController } from '@ionic/angular/nav-controller';
import { type Avatar, UserAvatarGqlComponent } from '@shared/avatars/user-avatar-gql.component';
import { IonIcon } from '@shared/icons/icon.component';
import { EMPTY, map, switchMap } from 'rxjs';
import { FlexJobsService } from '../flex-jobs.service';
import { HourlyRatePipe } from '../pieces/hourly-rate.pipe';
import { LastMinuteDialogComponent } from '../pieces/last-minute-dialog.component';

/** The client books one worker for a Last Minute job. */
@Component({
  selector: 'app-confirm-booking',
  imports: [HourlyRatePipe, IonIcon, LastMinuteDialogComponent, UserAvatarGqlComponent],
  template: `
    <app-last-minute-dialog no="Cancel" yes="Confirm" (agreed)="confirmBooking()">
      @if (name() && jobId() && user_id()) {
        <div class="picture" aria-hidden="true">
          <user-avatar-gql [avatar]="avatar()" [name]="name()" [size]="164" />
        </div>
        <h2>
          Confirm booking with <span class="figures">{{ name() }}</span>
        </h2>
        @if (rate(); as rate) {
          <p class="rate">
            <strong class="figures">{{ rate | hourlyRate }}</strong> per hour
          </p>
        }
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
  private readonly jobsService = inject(JobsService);
  private readonly closeModal = injectCloseOwnModal();
  private readonly flight = new SingleFlight();

  readonly name = input<string | null>();
  readonly jobId = input<string>();
  readonly user_id = input<string>();
  readonly avatar = input<Avatar | null>();
  /** The offered rate that the client has read before; else it is asked for. */
  readonly amount = input<string | null>();

  private readonly job = new ShownRecord<PostedJob>(() => this.jobsService.getPostedJobDetailsById(this.jobId()!));
  /** The offer as it stands: null once it was taken back, undefined until it is known. */
  private readonly standing = toSignal(
    toObservable(this.jobId).pipe(
      switchMap(id => (id ? this.flexJobsService.jobBidsBroadcaster(Number(id)) : EMPTY)),
      map(bids => bids.find(({ user }) => user?.id === this.user_id())?.amount ?? null),
    ),
  );
  /** What the client reads here and agrees to. The worker may ask for more while they make up their mind. */
  protected readonly rate = linkedSignal<string | null | undefined, string | null | undefined>({
    source: () => this.amount() ?? this.standing(),
    computation: (rate, before) => before?.value ?? rate,
  });

  protected confirmBooking(): Promise<void> {
    return this.flight.run(async () => {
      const [id, workerId] = [this.jobId(), this.user_id()];
      if (!id || !workerId) return;
      const [rate, standing] = [this.rate(), this.standing()];
      await this.closeModal();
      if (rate && standing && standing !== rate) {
        const words = 'Please read it again before you answer.';
        return void (await this.overlays.alert(notice('This offer has changed', words)));
      }
      const send = () => this.flexJobsService.flexJobClientAction({ id, workerId, action: 'accept' });
      const isBooked = (job?: PostedJob) => job?.clientFields?.acceptedMatch?.user?.id === workerId;
      try {
        if (!(await this.overlays.busy('Loading...', () => this.job.answer(send, isBooked)))) return;
        const queryParams = { redirectUrl: '/tabs/jobs' };
        await this.navController.navigateForward(['/flex/jobs/booked/consumer', id], { queryParams });
      } catch (failure) {
        await this.overlays.tellFailure(failure, reasonIn(failure) ?? actionFailed);
      }
    });
  }
}
