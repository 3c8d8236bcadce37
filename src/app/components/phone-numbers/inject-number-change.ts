import { inject } from '@angular/core';
import { AccountService } from '@core/account/account.service';
import { ModalDialogService } from '@core/overlays/modal-dialog.service';
import { firstValueFrom } from 'rxjs';
import { ChangeMobileNumberModalComponent, MODAL_VERSIONS } from './change-mobile-number-modal.component';

/** Offers the signed-in person another mobile number in a dialog. The answer is the new one, if there is one. */
export function injectNumberChange(): () => Promise<string | undefined> {
  const accountService = inject(AccountService);
  const modalDialogService = inject(ModalDialogService);
  return async () => {
    const dialog = modalDialogService.addDialogToQueue({
      component: ChangeMobileNumberModalComponent,
      cssClass: 'fullpage-modal',
      componentProps: { user: accountService.user, version: MODAL_VERSIONS.default },
    });
    return (await firstValueFrom(dialog, { defaultValue: undefined }))?.data;
  };
}
