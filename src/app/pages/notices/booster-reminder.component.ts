import { Component, inject, input } from '@angular/core';
import type { BoosterReminder } from '@core/notices/covid-modal.service';
import { OverlaysService } from '@core/overlays/overlays.service';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { SharedModule } from '@shared/shared.module';

/** A reminder whose words and buttons come from the back end. */
@Component({
  selector: 'app-booster-reminder',
  imports: [IonButtons, IonContent, IonFooter, IonHeader, IonToolbar, SharedModule],
  templateUrl: './booster-reminder.component.html',
})
export class BoosterReminderComponent {
  private readonly overlays = inject(OverlaysService);

  readonly boosterDialogDetails = input.required<BoosterReminder>();

  protected close(): Promise<boolean> {
    return this.overlays.closeModal();
  }
}
