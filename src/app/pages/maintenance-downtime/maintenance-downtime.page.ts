import { Component, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { describeFailure } from '@core/api';
import { Phone } from '@core/device/phone';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { NavController } from '@ionic/angular/nav-controller';
import { AutoCompleteService, SearchDataSource } from '@shared/auto-complete/auto-complete.service';
import { CleanSlateComponent } from '@shared/clean-slate/clean-slate.component';
import { filter, from, merge, switchMap } from 'rxjs';

/** Where people wait while the back end is down. Each return to the app, and of the network, asks whether it is back. */
@Component({
  selector: 'app-maintenance-downtime',
  imports: [CleanSlateComponent, IonContent, IonHeader, IonTitle, IonToolbar],
  template: `
    <ion-header>
      <ion-toolbar
        ><ion-title><h1>Maintenance</h1></ion-title></ion-toolbar
      >
    </ion-header>
    <ion-content>
      <zelvo-clean-slate
        cHeading="Zelvo is currently undergoing maintenance. Please try again later"
        notFoundImage="maintenance"
      />
    </ion-content>
  `,
})
export class MaintenanceDowntimePage {
  private readonly phone = inject(Phone);
  private readonly router = inject(Router);
  private readonly navController = inject(NavController);
  private readonly autoCompleteService = inject(AutoCompleteService);
  /** A visitor's answers live in memory alone. The page that asked for the last ones is still there, below this one. */
  private readonly hasInterruptedSignUp = !!this.router
    .currentNavigation()
    ?.previousNavigation?.finalUrl?.toString()
    .startsWith('/register/');

  constructor() {
    from(this.phone.ready())
      .pipe(
        // Who starts the app without a network lands here, too.
        switchMap(() => merge(this.phone.resume$, this.phone.network$.pipe(filter(isConnected => isConnected)))),
        // It may lie under a page that a push message or a link has opened since.
        filter(() => this.router.url === '/maintenance-downtime'),
        takeUntilDestroyed(),
      )
      .subscribe(() => void this.redirectToHomeOnResume());
  }

  private async redirectToHomeOnResume(): Promise<void> {
    try {
      await this.autoCompleteService.search(SearchDataSource.SUBURB, { searchString: '2000' });
    } catch {
      return; // still down: the page says so already
    }
    if (this.hasInterruptedSignUp) return this.navController.back();
    await this.phone.updates
      .reload()
      .catch(failure => console.error('The app could not start again: ' + describeFailure(failure)));
    await this.navController.navigateRoot('/', { replaceUrl: true }); // nobody goes back to this page
  }
}
