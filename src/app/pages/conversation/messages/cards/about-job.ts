import { Directive, inject, type OnInit, signal } from '@angular/core';
import { jobViewPath } from '@domains/jobs/job-view-path';
import { JobsService, type PostedJob } from '@domains/jobs/jobs.service';
import { NavController } from '@ionic/angular/nav-controller';
import { MessageCard } from './message-card';

/** A message that names a job. */
@Directive()
export abstract class AboutJob extends MessageCard implements OnInit {
  protected readonly jobsService = inject(JobsService);
  private readonly navController = inject(NavController);

  protected readonly job = signal<PostedJob | null | undefined>(undefined);

  async ngOnInit(): Promise<void> {
    const { posted_job_id: id } = this.data();
    if (!id) return;
    const ask = () => this.jobsService.getPostedJobDetailsById(id);
    this.job.set(await this.fetch(ask, 'Unable to fetch job, please try again'));
  }

  protected openJob(): void {
    const job = this.job();
    if (job && !this.state.isBlocked()) void this.navController.navigateForward(jobViewPath(job));
  }
}
