import { Component, inject, input, output } from '@angular/core';
import { AppConfig } from '@core/config/app-config';
import { UtilityService } from '@core/overlays/utility.service';
import { IonCard } from '@ionic/angular/ion-card';
import { IonIcon } from '@shared/icons/icon.component';
import { IonItem } from '@ionic/angular/ion-item';
import { IonLabel } from '@ionic/angular/ion-label';
import { HeadingComponent } from '../heading/heading.component';

/** Leads to the people who help: by e-mail or by phone. */
@Component({
  selector: 'app-email-call-contact',
  imports: [HeadingComponent, IonCard, IonIcon, IonItem, IonLabel],
  template: `
    <ion-card color="grey-50">
      @if (heading(); as text) {
        <zelvo-heading headingStyle="h4" [heading]="headingType()">{{ text }}</zelvo-heading>
      }
      @for (way of ways; track way.name) {
        <ion-item
          button
          detail
          detailIcon="zv-chevron-right"
          [lines]="$last ? 'none' : 'full'"
          (click)="open(way.address)"
        >
          <ion-icon slot="start" aria-hidden="true" [name]="way.icon" />
          <ion-label>{{ way.name }}</ion-label>
        </ion-item>
      }
    </ion-card>
  `,
  styles: `
    :host {
      display: block;
    }
    ion-card {
      margin-inline: 0;
    }
    zelvo-heading {
      padding: var(--ion-padding) var(--ion-padding) 0;
    }
    ion-item {
      --padding-start: var(--ion-padding);
      --inner-padding-end: var(--ion-padding);
      --background: transparent;
      --border-color: var(--zv-grey-200);
    }
    ion-icon {
      margin-inline-end: var(--ion-margin);
      color: var(--zv-purple-400);
    }
  `,
})
export class EmailCallContactComponent {
  private readonly utility = inject(UtilityService);

  readonly heading = input<string>();
  readonly headingType = input('h3');
  readonly handleClick = output<string>();

  protected readonly ways = [
    { name: 'Email', icon: 'zv-email-line', address: `mailto:${AppConfig.support.email}` },
    { name: 'Call', icon: 'zv-phone-line', address: `tel:${AppConfig.support.phoneInternational}` },
  ];

  protected open(address: string): void {
    void this.utility.openExternalLink(address);
    this.handleClick.emit(address);
  }
}
