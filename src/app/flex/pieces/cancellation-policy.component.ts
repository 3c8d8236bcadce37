import { Component, inject, input } from '@angular/core';
import { AppConfig } from '@core/config/app-config';
import { UtilityService } from '@core/overlays/utility.service';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@shared/icons/icon.component';

/** Leads to the marketplace's rules for cancelling. */
@Component({
  selector: 'app-cancellation-policy',
  imports: [IonButton, IonIcon],
  template: `
    <ion-button
      class="ion-no-margin"
      fill="clear"
      size="small"
      [class]="classes()"
      [color]="buttonColor()"
      (click)="open()"
      ><ion-icon slot="start" name="zv-external-link" aria-hidden="true" />Cancellation Policy</ion-button
    >
  `,
  styles: `
    ion-button {
      --padding-start: 0;
      min-height: 2.75rem;
      font-size: 1rem;
    }
    /* The kit moves it towards an edge that isn't there, which would cut it off. */
    ion-icon {
      margin-inline-start: 0;
    }
  `,
})
export class CancellationPolicyComponent {
  private readonly utilityService = inject(UtilityService);

  readonly buttonColor = input('grey-500');
  readonly classes = input('');

  protected open(): void {
    void this.utilityService.openExternalLink(`${AppConfig.links.website}/cancellation-policy/`);
  }
}
