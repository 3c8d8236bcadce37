import { Component } from '@angular/core';
import { injectCloseOwnModal } from '@core/overlays/own-modal';
import { ButtonComponent } from '@shared/button/button.component';
import { SheetComponent } from '@shared/sheet/sheet.component';

export const AgreementSessionActionEnum = { KEEP_BOTH: 'Keep Both', REPLACE: 'Replace', SKIP: 'Skip' } as const;

export interface SessionsAnswer {
  action: (typeof AgreementSessionActionEnum)[keyof typeof AgreementSessionActionEnum];
}

/** Asks a client whether the sessions in the calendar follow the times that they have just accepted. */
@Component({
  selector: 'app-update-agreement-sessions-modal',
  imports: [ButtonComponent, SheetComponent],
  template: `
    <app-sheet
      title="Update calendar sessions?"
      cancelLabel="Replace"
      doneLabel="Keep both"
      (cancel)="closeModal({ action: actions.REPLACE })"
      (done)="closeModal({ action: actions.KEEP_BOTH })"
    >
      <div>
        You have sessions in the future with this worker. Do you want to replace them with sessions from this agreement?
      </div>
      <zelvo-button category="outline" expand="block" (onClick)="closeModal({ action: actions.SKIP })"
        >Skip</zelvo-button
      >
    </app-sheet>
  `,
  styles: `
    div {
      padding-block: 0.5rem;
    }
  `,
})
export class UpdateAgreementSessionsModalComponent {
  readonly closeModal = injectCloseOwnModal<SessionsAnswer>();
  protected readonly actions = AgreementSessionActionEnum;
}
