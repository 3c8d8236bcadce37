import { inject, Service } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { ConsumersService } from '../clients/consumers.service';
import type { PostedJob } from '../jobs/jobs.service';
import { OverlaysService } from '@core/overlays/overlays.service';
import { AgreementDialogsService } from './agreement-dialogs.service';
import { AgreementsService } from './agreements.service';
import type { OfferedAgreement } from './offer';

/** Leads a worker from a job to the agreement with its client, or lets them offer one. */
@Service()
export class JobAgreementService {
  private readonly agreementsService = inject(AgreementsService);
  private readonly consumersService = inject(ConsumersService);
  private readonly dialogs = inject(AgreementDialogsService);
  private readonly overlays = inject(OverlaysService);
  private readonly navController = inject(NavController);

  /** A refusal is told to the worker. */
  async canCreate({ workerFields }: PostedJob): Promise<boolean> {
    const { isAllowed } = await this.agreementsService.canCreateAgreement(workerFields!.conversation!.id);
    return isAllowed;
  }

  /** Whether an agreement was sent. */
  async createAgreement(job: PostedJob): Promise<boolean> {
    return this.offer(job, async () => {
      const client = await this.consumersService.getById(job.client!.id);
      if (!client) throw new Error('The client is unknown');
      return { otherUser: client };
    });
  }

  /** One that the client has asked for is still to be filled in; any other is shown. Whether an agreement was sent. */
  async viewOrEditAgreement(job: PostedJob): Promise<boolean> {
    const { id, isRequested } = job.workerFields!.agreement!;
    if (isRequested) return this.editAgreement(job, id!);
    await this.navController.navigateForward(`/agreement/view/${id}`);
    return false;
  }

  private async editAgreement(job: PostedJob, id: string): Promise<boolean> {
    try {
      return await this.offer(job, () => this.agreementsService.getEditableAgreement(id));
    } catch (failure) {
      await this.overlays.tellFailure(failure, 'Could not retrieve agreement');
      return false;
    }
  }

  private async offer(job: PostedJob, load: () => Promise<OfferedAgreement | null>): Promise<boolean> {
    const sent = await this.dialogs.offer(async () => {
      const agreement = await load();
      if (!agreement) throw new Error('There is no such agreement any more');
      return { agreement: { ...agreement, job, agreedService: job.jobDescription } };
    });
    return !!sent;
  }
}
