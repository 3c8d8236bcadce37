import { Component, input } from '@angular/core';
import type { BoosterReminder } from './covid-modal.service';
import { injectCloseOwnModal } from '@core/overlays/own-modal';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { ButtonComponent } from '@shared/button/button.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { ModalBackComponent } from '@shared/modal-back/modal-back.component';
import { OpenLinkButtonDirective } from '@shared/open-link/open-link-button.directive';
import { ViewFormattedEditorTextComponent } from '@shared/formatted-editor-text/view-formatted-editor-text.component';

/** A reminder whose words and buttons come from the back end. */
@Component({
  selector: 'app-booster-reminder',
  imports: [
    ButtonComponent,
    HeadingComponent,
    IonButtons,
    IonContent,
    IonFooter,
    IonHeader,
    IonToolbar,
    ModalBackComponent,
    OpenLinkButtonDirective,
    ViewFormattedEditorTextComponent,
  ],
  templateUrl: './booster-reminder.component.html',
})
export class BoosterReminderComponent {
  protected readonly close = injectCloseOwnModal();

  readonly boosterDialogDetails = input.required<BoosterReminder>();
}
