import { Component, inject } from '@angular/core';
import { HoursLogger } from '@components/timesheets/hours-logger';
import { notice } from '@core/overlays/plain-alerts';
import { AgreementsService, type ListedAgreement } from '@domains/agreements/agreements.service';
import { SingleFlight } from '@core/util/single-flight';
import { ButtonComponent } from '@shared/button/button.component';

/** With clients of these agreements hours can be logged. */
const acceptedStatuses = ['accepted', 'agreement_amended', 'amendments_accepted', 'amendments_declined', 'terminated'];

/** Logs hours that belong to no planned session: for whom is asked first. */
@Component({
  selector: 'app-new-hours-button',
  imports: [ButtonComponent],
  template: `
    <zelvo-button
      category="icon-only"
      fill="solid"
      icon="zv-plus"
      ariaLabel="add new hours"
      throttleTime="1000"
      (onClick)="create()"
    />
  `,
  styles: `
    :host {
      display: flex;
      margin-inline-end: 0.25rem;
    }
  `,
})
export class NewHoursButtonComponent extends HoursLogger {
  private readonly agreementsService = inject(AgreementsService);
  private readonly creating = new SingleFlight();

  protected create(): void {
    void this.creating.run(() => this.chooseClient());
  }

  private async chooseClient(): Promise<void> {
    try {
      if (!(await this.overlays.busy('Loading...', () => this.timesheetsService.canCreate()))) {
        return await this.askForBankDetails();
      }
    } catch (failure) {
      return this.tellUnableToCreate(failure);
    }
    const agreements = await this.getAgreements();
    if (agreements?.length) await this.showClientSelect(agreements);
    else if (agreements)
      await this.overlays.alert(notice('Error', 'You need an accepted agreement before creating support hours'));
  }

  private async getAgreements(): Promise<ListedAgreement[] | undefined> {
    try {
      const ask = () => this.agreementsService.getAgreementList('myClients');
      const { myClients } = await this.overlays.busy('Loading...', ask);
      return myClients.nodes.filter(({ type, status }) => type === null && acceptedStatuses.includes(status));
    } catch (failure) {
      await this.overlays.tellFailure(failure, 'Unable to retrieve client list.');
      return undefined;
    }
  }

  /** Opens again for who says "Ok" without a choice. */
  private async showClientSelect(agreements: ListedAgreement[]): Promise<void> {
    const alert = await this.overlays.alert<{ values?: string }>({
      header: 'Client',
      inputs: agreements.map(({ id, otherUser }) => ({
        type: 'radio',
        label: otherUser.displayName ?? '',
        value: id,
        checked: agreements.length === 1,
      })),
      buttons: [
        { text: 'Cancel', role: 'cancel' },
        { text: 'Ok', role: 'confirm' },
      ],
    });
    const { role, data } = await alert.closed;
    if (role !== 'confirm') return;
    if (data?.values) await this.newTimesheet(data.values);
    else await this.showClientSelect(agreements);
  }

  private async newTimesheet(agreementId: string): Promise<void> {
    try {
      await this.dialogs.logHours(await this.overlays.busy('Loading...', () => this.draft({ agreementId })));
    } catch (failure) {
      await this.tellUnableToCreate(failure);
    }
  }

  private tellUnableToCreate(failure: unknown): Promise<void> {
    return this.overlays.tellFailure(failure, 'Unable to create support hours. Please try again later.');
  }
}
