/*
 * Leads a worker through reporting a job: it loads the reasons, lets one be picked, sends it and
 * tells the result. The jobs service does the requests and the alerts.
 */
import { inject, Service } from '@angular/core';
import { isRequestEnded } from '@core/api';
import { OverlaysService } from '@core/overlays/overlays.service';
import { SingleFlight } from '@core/util/single-flight';
import { JobsService } from './jobs.service';

/** Lets a worker tell that something is wrong with a job. */
@Service()
export class ReportJobService {
  private readonly jobsService = inject(JobsService);
  private readonly overlays = inject(OverlaysService);
  private readonly flight = new SingleFlight<boolean>();

  /** Whether the job was reported. It is told here, as is a failure. */
  report(jobId: string): Promise<boolean> {
    // The job id is not given to the flight, so reports of different jobs share it.
    return this.flight.run(async () => {
      try {
        const reason = await this.askForReason(jobId);
        // Closing the sheet without a reason ends quietly, and so does an answer without data.
        if (!reason || !(await this.jobsService.reportJob(jobId, reason))) return false;
      } catch (failure) {
        if (!isRequestEnded(failure)) await this.jobsService.errorHandler('reported');
        return false;
      }
      // Stands outside the try, so trouble with this alert is not told as a failed report.
      await this.jobsService.successHandler('reported');
      return true;
    });
  }

  private async askForReason(jobId: string): Promise<string | undefined> {
    const { reason_options } = await this.jobsService.getNewIncident(jobId);
    const reasons = Object.entries(reason_options).map(([data, text]) => ({ data, text }));
    const sheet = await this.overlays.actionSheet<string>({
      header: 'Reason for reporting job?',
      buttons: [...reasons, { text: 'Cancel', role: 'cancel' }],
    });
    return (await sheet.closed).data;
  }
}
