import { inject, Service } from '@angular/core';
import { OverlaysService } from '@core/overlays/overlays.service';

/** Opens one of the client's contacts over another screen. */
@Service()
export class ContactsDialogsService {
  private readonly overlays = inject(OverlaysService);

  /** By the contact's place in the client's list, from 1. "success" when it was saved. */
  async open(action: 'add' | 'update', currentStep: number): Promise<'success' | undefined> {
    const { AddContactComponent } = await import('@pages/client-account/contacts/add-contact.component');
    const modal = await this.overlays.modal({
      component: AddContactComponent,
      cssClass: 'fullpage-modal',
      componentProps: { actionsFromShiftNote: { currentStep, action } },
    });
    return (await modal.closed).data;
  }
}
