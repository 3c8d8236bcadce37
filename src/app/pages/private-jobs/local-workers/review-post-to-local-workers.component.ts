import { Component, computed, inject } from '@angular/core';
import { JobDatesAndTimesComponent } from '@components/jobs/job-dates-and-times.component';
import { JobParticipantComponent } from '@components/jobs/job-participant.component';
import { JobPropertiesComponent } from '@components/jobs/job-properties.component';
import { AccountService } from '@core/account/account.service';
import { isClientTheSelectedParticipant } from '@domains/jobs/greeting';
import { groupSessions } from '@domains/jobs/job-sessions';
import { JobsService, type PostedJob } from '@domains/jobs/jobs.service';
import { OverlaysService } from '@core/overlays/overlays.service';
import { SingleFlight } from '@core/util/single-flight';
import { toTitleCase } from '@core/util/title-case';
import { IonChip } from '@ionic/angular/ion-chip';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { NavController } from '@ionic/angular/nav-controller';
import { ButtonComponent } from '@shared/button/button.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { IonIcon } from '@shared/icons/icon.component';
import { PageHeaderComponent } from '@shared/page-header/page-header.component';
import { publicAttributes } from '../job-attributes';
import { injectTellRefusal } from '../tell-refusal';
import { EditPostToLocalWorkersComponent } from './edit-post-to-local-workers.component';
import { JobForLocalWorkers } from './job-for-local-workers';

/** A private job as workers nearby will read it, before it is posted to them. */
@Component({
  selector: 'app-review-post-to-local-workers',
  imports: [
    ButtonComponent,
    HeadingComponent,
    IonChip,
    IonContent,
    IonFooter,
    IonIcon,
    IonToolbar,
    JobDatesAndTimesComponent,
    JobParticipantComponent,
    JobPropertiesComponent,
    PageHeaderComponent,
  ],
  templateUrl: './review-post-to-local-workers.component.html',
  styleUrl: '../../../components/jobs/job-view.scss',
  styles: `
    zelvo-heading.first {
      margin-top: 0;
    }
    .title {
      margin: 0 0 0.5rem;
      font-size: 1.25rem;
      font-weight: 700;
    }
    ion-chip {
      margin: 0;
    }
    app-job-participant {
      margin-top: 1.25rem;
    }
  `,
})
export class ReviewPostToLocalWorkersComponent {
  private readonly overlays = inject(OverlaysService);
  private readonly jobsService = inject(JobsService);
  private readonly accountService = inject(AccountService);
  private readonly navController = inject(NavController);
  private readonly tellRefusal = injectTellRefusal();
  private readonly editing = new SingleFlight<unknown>();
  private readonly posting = new SingleFlight();

  protected readonly job = inject(JobForLocalWorkers).job;
  protected readonly jobSessionTimeSlots = computed(() => groupSessions(this.job()?.jobSessions));
  protected readonly aboutWhom = computed(() => {
    const person = this.job()?.participant;
    return isClientTheSelectedParticipant(this.accountService.user, person)
      ? 'me'
      : toTitleCase(person?.firstName ?? '');
  });

  protected edit(): void {
    const component = EditPostToLocalWorkersComponent;
    void this.editing.run(() => this.overlays.modal({ component, cssClass: 'fullpage-modal' }));
  }

  protected post(job: PostedJob): Promise<void> {
    return this.posting.run(async () => {
      try {
        const input = { id: job.id, attributes: publicAttributes(job) };
        const posted = await this.overlays.busy('Loading...', () => this.jobsService.convertPrivateJobToPublic(input));
        if (!posted) throw new Error('The back end gave no job');
        const queryParams = { showPostedNotification: true };
        await this.navController.navigateRoot(['/jobs/view', posted.id], { queryParams });
      } catch (failure) {
        await this.tellRefusal(failure, this.aboutWhom());
      }
    });
  }
}
