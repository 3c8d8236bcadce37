import { inject, Service } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { OverlaysService } from '@core/overlays/overlays.service';
import { notice } from '@core/overlays/plain-alerts';
import { ExpressionOfInterestService, inbox, isAccepted } from './expression-of-interest.service';

const standardAnswer =
  'Thank you for your response. Unfortunately, on this occasion, the client has chosen not to progress your application.';

/** A list of requests on the screen whose rows go by their uuid, such as a `PagedList`. */
export interface RequestList {
  list(): readonly { uuid: string }[];
  remove(uuid: string): void;
}

/** What screens ask people about applications, and do with them. */
@Service()
export class ExpressionOfInterestInteractionService {
  private readonly overlays = inject(OverlaysService);
  private readonly navController = inject(NavController);
  private readonly expressionOfInterestService = inject(ExpressionOfInterestService);
  /** Requests whose removal is on its way. */
  private readonly leaving = new Set<string>();

  async confirmDeclineWorkerExpressionOfInterest(firstName: string): Promise<boolean> {
    const alert = await this.overlays.alert({
      header: 'Decline application?',
      message: `${firstName}'s application will be removed from this list. We'll let them know they've been unsuccessful by sending them the following message.\n\n "${standardAnswer}"`,
      buttons: [
        { text: 'Decline application', role: 'confirm' },
        { text: 'Cancel', role: 'cancel' },
      ],
      backdropDismiss: false,
    });
    return (await alert.closed).role === 'confirm';
  }

  /** Where the signed-in worker talks about a job. */
  async viewConversation(jobId: string): Promise<void> {
    try {
      const channel = await this.expressionOfInterestService.getSendbirdChannelDetail(jobId);
      await this.navController.navigateForward(channel?.channelUrl ? `/conversation/${channel.channelUrl}` : inbox);
    } catch (failure) {
      await this.overlays.tellFailure(failure);
    }
  }

  /** Whether the request is gone; nothing when the list doesn't hold it. */
  async removeRequestFromList(uuid: string, requests: RequestList, showAlert = false): Promise<boolean | undefined> {
    if (this.leaving.has(uuid) || !requests.list().some(request => request.uuid === uuid)) return undefined;
    this.leaving.add(uuid);
    try {
      if (!isAccepted(await this.expressionOfInterestService.dismissRequest(uuid))) {
        await this.overlays.alert(notice('Error', 'Error removing from list'));
        return false;
      }
    } catch (failure) {
      await this.overlays.tellFailure(failure);
      return false;
    } finally {
      this.leaving.delete(uuid);
    }
    requests.remove(uuid);
    if (showAlert) await this.overlays.alert(notice('Job removed', 'The job has been removed from this list.'));
    return true;
  }
}
