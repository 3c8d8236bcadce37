import { booleanAttribute, Component, inject, input, output } from '@angular/core';
import type { ClientsJob } from '@domains/jobs/jobs.service';
import { AuthService } from '@core/session';
import { IonChip } from '@ionic/angular/ion-chip';
import { NavController } from '@ionic/angular/nav-controller';
import { ButtonComponent } from '@shared/button/button.component';
import { IonIcon } from '@shared/icons/icon.component';
import { MomentDisplayComponent } from '@shared/moment-display/moment-display.component';
import { injectShareJob } from './share-job';
import { ClientJobStatusComponent } from './client-job-status.component';

/** A client's public job: in the Jobs tab a summary that opens it, in a conversation one that can be sent there. */
@Component({
  selector: 'app-client-regular-job-list-item',
  imports: [ClientJobStatusComponent, ButtonComponent, IonChip, IonIcon, MomentDisplayComponent],
  templateUrl: './client-regular-job-list-item.component.html',
  styleUrl: './job-card.scss',
})
export class ClientRegularJobListItemComponent {
  private readonly navController = inject(NavController);
  private readonly auth = inject(AuthService);
  protected readonly sharing = injectShareJob();

  readonly job = input.required<ClientsJob>();
  readonly showActions = input(false, { transform: booleanAttribute });
  readonly attachJobDescriptionMode = input(false, { transform: booleanAttribute });
  readonly jobShared = output();

  protected view(): void {
    this.sharing.trackView();
    if (!this.showActions()) void this.navController.navigateForward(`/jobs/view/${this.job().id}`);
  }

  protected async send(): Promise<void> {
    const name = this.auth.getUser()?.custom.name?.split(' ')[0];
    const greeting = `Hi, I’m ${name}. I wanted to discuss a support need.`;
    const isSent = await this.sharing.send(this.job().id, this.attachJobDescriptionMode() ? '' : greeting);
    if (isSent) this.jobShared.emit();
  }

  protected review(): void {
    const queryParams = { attachJobDescriptionMode: this.attachJobDescriptionMode() };
    void this.navController.navigateForward(`/jobs/view/${this.job().id}/review`, { queryParams });
  }
}
