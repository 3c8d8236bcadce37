import { Component, inject } from '@angular/core';
import { AgreementListComponent } from '@components/agreements/agreement-list.component';
import { AgreementDialogsService } from '@domains/agreements/agreement-dialogs.service';
import { AgreementListService } from '@domains/agreements/agreement-list.service';
import { AgreementsService } from '@domains/agreements/agreements.service';
import { type ConversationClient, ConsumersService } from '@domains/clients/consumers.service';
import { LoaderService } from '@core/overlays/loader.service';
import { OverlaysService } from '@core/overlays/overlays.service';
import { AnalyticsService, AnalyticsServicesNameEnum } from '@core/services/analytics/analytics.service';
import { AuthService } from '@core/session';
import { SingleFlight } from '@core/util/single-flight';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { ButtonComponent } from '@shared/button/button.component';
import { PageHeaderComponent } from '@shared/page-header/page-header.component';

/** The person's agreements. Workers offer new ones here. */
@Component({
  selector: 'app-agreements',
  imports: [AgreementListComponent, ButtonComponent, IonButtons, PageHeaderComponent],
  template: `
    <app-page-header title="Agreements" [isLoading]="loaderService.isLoadingInProgress">
      @if (isWorker) {
        <ion-buttons slot="end">
          <zelvo-button
            category="icon-only"
            color="purple-500"
            icon="zv-plus"
            ariaLabel="add new agreement"
            (onClick)="create()"
          />
        </ion-buttons>
      }
    </app-page-header>
    <app-agreement-list />
  `,
})
export class AgreementsPage {
  private readonly agreementsService = inject(AgreementsService);
  private readonly agreementListService = inject(AgreementListService);
  private readonly dialogs = inject(AgreementDialogsService);
  private readonly consumersService = inject(ConsumersService);
  private readonly analytics = inject(AnalyticsService);
  private readonly overlays = inject(OverlaysService);
  private readonly creating = new SingleFlight();
  protected readonly loaderService = inject(LoaderService);
  protected readonly isWorker = inject(AuthService).userIs('carer');

  protected create(): Promise<void> {
    return this.creating.run(async () => {
      try {
        const recipients = await this.overlays.busy('Loading...', () => this.findRecipients());
        if (!recipients.length) return await this.noRecipientsAlert();
        const recipient = await this.newAgreementAlert(recipients);
        if (recipient) await this.loadAgreementFormModal(recipient);
      } catch (failure) {
        await this.overlays.tellFailure(failure, 'Error retrieving users');
      }
    });
  }

  /** Clients with whom the worker talks, but has no agreement yet. */
  private async findRecipients(): Promise<ConversationClient[]> {
    const agreed = this.agreementListService.agreementData.list().map(({ otherUser }) => otherUser.id);
    return (await this.consumersService.get()).filter(({ otherUser }) => otherUser && !agreed.includes(otherUser.id));
  }

  private async noRecipientsAlert(): Promise<void> {
    await this.overlays.alert({
      header: 'Alert',
      message:
        'Before sending an agreement to a new customer, you need to engage them in a conversation to discuss service terms and rates.',
      buttons: ['Ok'],
    });
  }

  private async newAgreementAlert(recipients: ConversationClient[]): Promise<ConversationClient | undefined> {
    const alert = await this.overlays.alert<{ values?: string }>({
      header: 'Agreement Recipient',
      inputs: recipients.map(({ id, otherUser }) => ({
        type: 'radio',
        label: otherUser?.displayName ?? '',
        value: id,
        checked: recipients.length === 1,
      })),
      buttons: [
        { text: 'Cancel', role: 'cancel' },
        { text: 'OK', role: 'confirm' },
      ],
    });
    const { data, role } = await alert.closed;
    return role === 'confirm' ? recipients.find(({ id }) => id === data?.values) : undefined;
  }

  private async loadAgreementFormModal({ id, otherUser }: ConversationClient): Promise<void> {
    try {
      await this.dialogs.offer(async () => {
        const { isAllowed } = await this.agreementsService.canCreateAgreement(id);
        if (!isAllowed) return undefined;
        const jobs = await this.consumersService.openJobs(otherUser!.id);
        this.analytics.page('sp_agreeement_offered', {}, AnalyticsServicesNameEnum.SEGMENT_SERVICE);
        return { agreement: { otherUser: otherUser! }, jobs };
      });
    } catch (failure) {
      await this.overlays.tellFailure(failure, 'Error retrieving client information, please retry later.');
    }
  }
}
