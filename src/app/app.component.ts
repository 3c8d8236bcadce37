import { Location } from '@angular/common';
import { Component, inject } from '@angular/core';
import { Phone } from '@core/device/phone';
import { NotificationProvider } from '@core/push/notification-provider';
import { AuthService } from '@core/session';
import { ModalAccessibilityDirective } from '@core/start/modal-accessibility.directive';
import { NetworkWatch } from '@core/start/network-watch.service';
import { PageTitles } from '@core/start/page-titles.service';
import { IonApp } from '@ionic/angular/ion-app';
import { IonRouterOutlet } from '@ionic/angular/ion-router-outlet';
import { NavController } from '@ionic/angular/nav-controller';

@Component({
  selector: 'app-root',
  imports: [IonApp, IonRouterOutlet, ModalAccessibilityDirective],
  template: `
    <ion-app modalAccessibilityDirective>
      <ion-router-outlet (activateEvents)="removePlaceholder()" />
    </ion-app>
  `,
})
export class AppComponent {
  private readonly phone = inject(Phone);
  private readonly auth = inject(AuthService);
  private readonly navController = inject(NavController);
  private readonly location = inject(Location);
  private readonly networkWatch = inject(NetworkWatch);
  private readonly notificationProvider = inject(NotificationProvider);

  constructor() {
    inject(PageTitles).follow();
    void this.start();
  }

  protected removePlaceholder(): void {
    document.querySelector('.loading-placeholder')?.remove();
  }

  private async start(): Promise<void> {
    await this.phone.ready();
    await this.phone.setStatusBar('#ffffff');
    await this.phone.hideSplashScreen();
    await this.startApp();
  }

  private async startApp(): Promise<void> {
    this.networkWatch.start();
    await this.auth.loadCachedUser();
    this.notificationProvider.init();
    if (this.auth.isUserLoggedIn() && this.startsAtHome()) await this.navController.navigateRoot('tabs/home');
  }

  /** A phone starts at its first screen; in a browser, people reload a page or follow an address. */
  private startsAtHome(): boolean {
    return this.phone.isNative && !this.location.path().includes('developer-handbook');
  }
}
