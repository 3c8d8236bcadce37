import { Component, computed, inject, input, output } from '@angular/core';
import { AppConfig } from '@core/config/app-config';
import { InvitationsService } from '@domains/invitations/invitations.service';
import { OverlaysService } from '@core/overlays/overlays.service';
import { notice } from '@core/overlays/plain-alerts';
import { AuthService } from '@core/session';
import { SingleFlight } from '@core/util/single-flight';
import { IonChip } from '@ionic/angular/ion-chip';
import { UserAvatarComponent } from '@shared/avatars/user-avatar.component';
import { ButtonComponent } from '@shared/button/button.component';
import { MomentDisplayComponent } from '@shared/moment-display/moment-display.component';
import { TitleCasePipe } from '@shared/words/title-case.pipe';
import type { ClientDashboard, WorkerDashboard } from '../dashboard/dashboard.service';

type InvitationsOf<Dashboard extends WorkerDashboard | ClientDashboard> = NonNullable<
  NonNullable<NonNullable<Dashboard['dashboardTiles']>['invitations']>['data']
>[number];
/** A worker's has a sender, a client's a receiver. */
export type InvitationData = Partial<InvitationsOf<WorkerDashboard> & InvitationsOf<ClientDashboard>>;

const done = { accept: 'accepted', decline: 'declined' };

/** An invitation with the other person in it. The invited worker answers it here. */
@Component({
  selector: 'app-worker-invitation',
  imports: [ButtonComponent, IonChip, MomentDisplayComponent, TitleCasePipe, UserAvatarComponent],
  templateUrl: './worker-invitation.component.html',
  styleUrl: './worker-invitation.component.scss',
})
export class WorkerInvitationComponent {
  private readonly auth = inject(AuthService);
  private readonly invitationsService = inject(InvitationsService);
  private readonly overlays = inject(OverlaysService);
  private readonly answering = new SingleFlight();

  readonly invitationData = input.required<InvitationData>();
  /** The uuid of an invitation whose answer the back end has taken. */
  readonly onInviteAction = output<string>();

  protected readonly invitation = computed(() => this.getUserData());
  protected readonly isOpen = computed(
    () => this.auth.userIs('Carer') && this.invitation().status?.toLowerCase() === 'sent',
  );

  getUserData(): InvitationData & { name?: string | null; avatar?: string | null } {
    const data = this.invitationData();
    return this.auth.userIs('Consumer')
      ? { ...data, avatar: data.receiverAvatarUrl, name: data.receiverFullName }
      : { ...data, avatar: data.senderAvatarUrl, name: data.senderFullName };
  }

  protected processInvite(action: 'accept' | 'decline', uuid: string): Promise<void> {
    return this.answering.run(async () => {
      try {
        const { status } = await this.overlays.busy('Loading...', () => this.invitationsService[action](uuid));
        if (status !== 200) throw new Error(`The answer to an invitation ended with status ${status}`);
      } catch (failure) {
        return this.overlays.tellFailure(
          failure,
          `Error processing job post. Please try again later. If problem persists please contact ${AppConfig.brand.name}`,
        );
      }
      await this.overlays.alert(notice('Success', `Invitation ${done[action]}`));
      this.onInviteAction.emit(uuid);
    });
  }
}
