import { Component, input } from '@angular/core';
import { IonIcon } from '@shared/icons/icon.component';
import { IonItem } from '@ionic/angular/ion-item';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonList } from '@ionic/angular/ion-list';

export interface HowItWorksStep {
  icon: string;
  label: string;
}

/** Explains a feature in a few steps, each with its picture. */
@Component({
  selector: 'zelvo-how-it-works',
  imports: [IonIcon, IonItem, IonLabel, IonList],
  template: `
    <ion-list>
      @for (item of items(); track $index) {
        <ion-item [lines]="$last ? 'none' : 'full'">
          <ion-icon slot="start" color="orange-500" aria-hidden="true" [name]="iconPrefix() + item.icon" />
          <ion-label>{{ item.label }}</ion-label>
        </ion-item>
      }
    </ion-list>
  `,
  styles: `
    :host {
      display: block;
    }
    ion-list {
      padding: 0;
      overflow: hidden;
      border-radius: 1rem;
      text-align: start;
    }
    ion-item {
      --background: var(--zv-grey-100);
      --border-color: var(--zv-grey-200);
    }
    ion-icon {
      margin-inline-end: var(--ion-margin);
    }
  `,
})
export class HowItWorksComponent {
  readonly items = input<readonly HowItWorksStep[]>([]);
  readonly iconPrefix = input('');
}
