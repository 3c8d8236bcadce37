import { Component, inject } from '@angular/core';
import { brandImage } from '@core/config/app-config';
import { LoaderService } from '@core/overlays/loader.service';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonProgressBar } from '@ionic/angular/ion-progress-bar';
import { IonToolbar } from '@ionic/angular/ion-toolbar';

/** There is no way back from these pages, so their header only says whose they are. */
@Component({
  selector: 'app-logo-header',
  imports: [IonHeader, IonProgressBar, IonToolbar],
  template: `
    <ion-header>
      <ion-toolbar>
        <h1><img alt="Zelvo" [src]="logo" /></h1>
        @if (loaderService.isLoadingInProgress) {
          <ion-progress-bar type="indeterminate" aria-label="Loading" />
        }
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
  protected readonly loaderService = inject(LoaderService);
  protected readonly logo = brandImage('logo-text-left.svg');
}
