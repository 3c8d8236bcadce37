import { Component } from '@angular/core';
import { injectCloseOwnModal } from '@core/overlays/own-modal';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { ButtonComponent } from '@shared/button/button.component';
import { HeadingComponent } from '@shared/heading/heading.component';

export const AgreementSessionActionEnum = { KEEP_BOTH: 'Keep Both', REPLACE: 'Replace', SKIP: 'Skip' } as const;

export interface SessionsAnswer {
  action: (typeof AgreementSessionActionEnum)[keyof typeof AgreementSessionActionEnum];
}

/** Asks a client whether the sessions in the calendar follow the times that they have just accepted. */
@Component({
  selector: 'app-update-agreement-sessions-modal',
  imports: [ButtonComponent, HeadingComponent, IonContent, IonFooter, IonToolbar],
  template: `
    <ion-content>
      <zelvo-heading class="first" heading="h1" headingStyle="h3">Update calendar sessions?</zelvo-heading>
      <p>
        You have sessions in the future with this worker. Do you want to replace them with sessions from this agreement?
      </p>
    </ion-content>
    <ion-footer>
      <ion-toolbar>
        <div class="buttons">
          <zelvo-button class="whole-line" expand="block" (onClick)="closeModal({ action: actions.KEEP_BOTH })"
            >Keep both</zelvo-button
          >
          <zelvo-button category="outline" expand="block" (onClick)="closeModal({ action: actions.REPLACE })"
            >Replace</zelvo-button
          >
          <zelvo-button category="outline" expand="block" (onClick)="closeModal({ action: actions.SKIP })"
            >Skip</zelvo-button
          >
        </div>
      </ion-toolbar>
    </ion-footer>
  `,
  styles: `
    ion-content {
      --padding-top: var(--ion-safe-area-top, 0px);
      --padding-start: var(--ion-padding);
      --padding-end: var(--ion-padding);
    }
  `,
})
export class UpdateAgreementSessionsModalComponent {
  readonly closeModal = injectCloseOwnModal<SessionsAnswer>();
  protected readonly actions = AgreementSessionActionEnum;
}
