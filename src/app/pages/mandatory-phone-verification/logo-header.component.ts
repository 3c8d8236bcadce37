import { Component } from '@angular/core';
import { brandImage } from '@core/config/app-config';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonToolbar } from '@ionic/angular/ion-toolbar';

/** There is no way back from these pages, so their header only says whose they are. */
@Component({
  selector: 'app-logo-header',
  imports: [IonHeader, IonToolbar],
  template: `
    <ion-header>
      <ion-toolbar>
        <h1><img alt="Zelvo" [src]="logo" /></h1>
      </ion-toolbar>
    </ion-header>
  `,
  styles: `
    h1 {
      display: flex;
      margin: 0 1rem;
    }

    img {
      height: 1.75rem;
    }
  `,
})
export class LogoHeaderComponent {
  protected readonly logo = brandImage('logo-text-left.svg');
}
