/*
 * Opens the screen for composing a group chat, provided that the client has at least two workers
 * to choose from. The public method wraps the work in a loading indicator and reports failures,
 * and the private one loads, filters and decides between a notice and the modal.
 */
import { inject, Service } from '@angular/core';
import { AgreementsService, type ListedAgreement } from '../agreements/agreements.service';
import { OverlaysService } from '@core/overlays/overlays.service';
import { notice } from '@core/overlays/plain-alerts';

/** Those with whom the person can talk: neither has blocked the other. */
export const withoutBlocked = (agreements: ListedAgreement[]): ListedAgreement[] =>
  agreements.filter(({ otherUser }) => !otherUser.userHasBlocked && !otherUser.userIsBlocked);

/** Leads a client to a new group of their workers, from anywhere. */
@Service()
export class NewGroupService {
  private readonly agreementsService = inject(AgreementsService);
  private readonly overlays = inject(OverlaysService);

  async openNewGroupModal(fromNewMessages = false): Promise<void> {
    try {
      await this.overlays.busy('Loading...', () => this.open(fromNewMessages));
    } catch (failure) {
      await this.overlays.tellFailure(failure, 'Unable to fetch support workers');
    }
  }

  private async open(fromNewMessages: boolean): Promise<void> {
    // The list and the screen's code load side by side, the latter only on demand. If either
    // fails, the whole step rejects and `openNewGroupModal` reports it.
    const [{ myWorkers, user }, { NewGroupComponent }] = await Promise.all([
      this.agreementsService.getActiveAgreementList('myWorkers'),
      import('@pages/inbox/new-group/new-group.component'),
    ]);
    const workerList = withoutBlocked(myWorkers.nodes);
    // Counted after the blocked ones are gone: three workers, two of them blocked, leave one and
    // lead to the notice.
    if (workerList.length < 2) {
      const text = 'When you have 2 or more workers, create a group to chat together about your support.';
      await this.overlays.alert(notice('Build a team', text));
      return;
    }
    await this.overlays.modal({
      component: NewGroupComponent,
      componentProps: { workerList, clientTypeofCare: user?.profile?.typeOfCare, fromNewMessages },
      cssClass: 'fullpage-modal',
    });
  }
}
