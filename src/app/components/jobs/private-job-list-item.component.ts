import { booleanAttribute, Component, computed, inject, input, type OnInit, output, signal } from '@angular/core';
import { AccountService } from '@core/account/account.service';
import { greetingWithJob } from '@domains/jobs/greeting';
import { injectJobMatches } from '@domains/jobs/job-matches';
import { type ClientsJob, type JobShare, JobsService } from '@domains/jobs/jobs.service';
import { PrivateJobService } from '@domains/private-jobs/private-job.service';
import { OverlaysService } from '@core/overlays/overlays.service';
import { AuthService } from '@core/session';
import { pause } from '@core/util/pause';
import { IonChip } from '@ionic/angular/ion-chip';
import { NavController } from '@ionic/angular/nav-controller';
import { ButtonComponent } from '@shared/button/button.component';
import { IonIcon } from '@shared/icons/icon.component';
import { MomentDisplayComponent } from '@shared/moment-display/moment-display.component';
import { JobSharedWithNamesComponent } from './job-shared-with-names.component';
import { JobStatusColorPipe } from './job-status-color.pipe';
import { injectShareJob } from './share-job';

/** A client's private job, which only chosen workers see. */
@Component({
  selector: 'app-private-job-list-item',
  imports: [ButtonComponent, IonChip, IonIcon, JobSharedWithNamesComponent, JobStatusColorPipe, MomentDisplayComponent],
  templateUrl: './private-job-list-item.component.html',
  styleUrl: './job-card.scss',
})
export class PrivateJobListItemComponent implements OnInit {
  private readonly jobsService = inject(JobsService);
  private readonly privateJob = inject(PrivateJobService);
  private readonly accountService = inject(AccountService);
  private readonly navController = inject(NavController);
  private readonly auth = inject(AuthService);
  private readonly overlays = inject(OverlaysService);
  private readonly findMatches = injectJobMatches();
  protected readonly sharing = injectShareJob();

  readonly job = input.required<ClientsJob>();
  readonly showActions = input(true, { transform: booleanAttribute });
  readonly showTitle = input(false, { transform: booleanAttribute });
  readonly attachJobDescriptionMode = input(false, { transform: booleanAttribute });
  readonly jobShared = output();

  protected readonly matches = signal<JobShare[]>([]);
  protected readonly hasBeenLoadedAtLeastOnce = signal(false);
  /** One that is made of the names of services has no blank behind its commas. */
  protected readonly title = computed(
    () => this.job().title || this.jobsService.generateTitle(this.job(), true).replaceAll(/,(?=\S)/g, ', '),
  );
  /** A client knows where they live. */
  protected readonly address = computed(() => {
    const address = this.job().location?.address;
    return this.auth.userIs('carer') || this.auth.getUser()?.custom.suburb !== address ? address : undefined;
  });

  ngOnInit(): void {
    if (this.showActions()) void this.getJobMatches();
  }

  protected view(): void {
    this.sharing.trackView();
    if (!this.showActions()) void this.navController.navigateForward(`/private-jobs/view/${this.job().id}`);
  }

  protected async send(): Promise<void> {
    const isSent = await this.sharing.send(
      this.job().id,
      this.attachJobDescriptionMode() ? '' : greetingWithJob(this.accountService.user, this.job().participant),
    );
    if (isSent) this.jobShared.emit();
  }

  protected async reviewOrEdit(): Promise<void> {
    try {
      const job = await this.jobsService.getPostedJobDetailsById(this.job().id);
      if (!job) return;
      this.privateJob.open(job, this.sharing.partner);
      const queryParams = { attachJobDescriptionMode: this.attachJobDescriptionMode() };
      await this.navController.navigateForward('private-jobs/create/review', { queryParams });
    } catch (failure) {
      await this.overlays.tellFailure(failure);
    }
  }

  private async getJobMatches(): Promise<void> {
    const matches = await this.findMatches(this.job().id);
    if (matches) this.matches.set(matches);
    await pause(750);
    this.hasBeenLoadedAtLeastOnce.set(true);
  }
}
