/*
 * Shows the root of the app and starts its services in a fixed order. The constructor sets up what
 * must work from the first page on, then start waits for the phone and hands over to startApp.
 * That loads the cached user, chooses the first screen on a phone, and resolves once a navigation
 * has finished. Deep links receive that promise, so they can wait until the app is ready.
 */
import { Location } from '@angular/common';
import { Component, computed, inject, Injector } from '@angular/core';
import { toObservable } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { Phone } from '@core/device/phone';
import { PageFocus } from '@core/overlays/page-focus.service';
import { PlatformBackButtonService } from '@core/overlays/platform-back-button.service';
import { AuthService } from '@core/session';
import { AppUpdates } from '@core/start/app-updates.service';
import { DeepLinks } from '@core/start/deep-links.service';
import { FailedPages } from '@core/start/failed-pages.service';
import { ModalAccessibilityDirective } from '@core/start/modal-accessibility.directive';
import { NetworkWatch } from '@core/start/network-watch.service';
import { OldSystemNotice } from '@core/start/old-system-notice.service';
import { PageTitles } from '@core/start/page-titles.service';
import { shieldSecondPresses } from '@core/start/press-shield';
import { IonApp } from '@ionic/angular/ion-app';
import { IonRouterOutlet } from '@ionic/angular/ion-router-outlet';
import { NavController } from '@ionic/angular/nav-controller';
import { filter, firstValueFrom, type Subscription } from 'rxjs';
import { CovidModalService } from './pages/notices/covid-modal.service';

/**
 * The outlet reports each page it activates, and the first report removes the placeholder from the
 * document.
 */
@Component({
  selector: 'app-root',
  imports: [IonApp, IonRouterOutlet, ModalAccessibilityDirective],
  template: `
    <ion-app modalAccessibilityDirective>
      <ion-router-outlet (activate)="takePlaceholderAway()" />
    </ion-app>
  `,
})
export class AppComponent {
  private readonly phone = inject(Phone);
  private readonly auth = inject(AuthService);
  private readonly router = inject(Router);
  private readonly navController = inject(NavController);
  private readonly location = inject(Location);
  private readonly networkWatch = inject(NetworkWatch);
  /**
   * Kept for startPush, which needs a service after an await, where inject() no longer works.
   */
  private readonly injector = inject(Injector);
  private readonly appUpdates = inject(AppUpdates);
  private readonly deepLinks = inject(DeepLinks);
  private readonly oldSystemNotice = inject(OldSystemNotice);
  private readonly boosterReminder = inject(CovidModalService);

  /**
   * True once a navigation has succeeded and no other is running, so a redirect in progress
   * doesn't count as the first screen. It is made as a field because toObservable needs an
   * injection context.
   */
  private readonly isFirstScreenShown = toObservable(
    computed(() => !!this.router.lastSuccessfulNavigation() && !this.router.currentNavigation()),
  );
  /**
   * Held so that the app subscribes to resuming only once.
   */
  private resumeSubscribe?: Subscription;

  constructor() {
    // These calls of inject belong in the constructor, since they fail outside an injection
    // context.
    inject(PageTitles).follow();
    inject(FailedPages).follow();
    inject(PageFocus).follow();
    inject(PlatformBackButtonService); // at work from the start, also on pages that don't hold the button
    shieldSecondPresses();
    // A constructor can't wait, so the start goes on in the background.
    void this.start();
  }

  protected takePlaceholderAway(): void {
    // Later pages find no placeholder any more, and the question mark makes that harmless.
    document.querySelector('.loading-placeholder')?.remove();
  }

  private async start(): Promise<void> {
    // The calls below that concern the phone come after this, once it reports that it is ready.
    await this.phone.ready();
    // The app doesn't wait for these two, and starts without them where the phone refuses.
    void this.phone.setStatusBar('#ffffff');
    void this.phone.hideSplashScreen();
    void this.oldSystemNotice.showSDKSupportMessage();
    // The failure is caught here and logged, so the promise resolves even then, and whoever waits
    // for it isn't stuck with a rejection.
    const started = this.startApp().catch(failure => console.error('The app could not start:', failure));
    // Called without waiting for the start, so that listening begins while the app is still
    // loading.
    this.deepLinks.listen(started);
    this.boosterReminder.initializeCovidModalService();
  }

  /** Resolves when the app knows who is signed in and shows its first screen. */
  private async startApp(): Promise<void> {
    this.networkWatch.start();
    // Has to finish before isUserLoggedIn is asked below, because the answer rests on the loaded
    // user.
    await this.auth.loadCachedUser();
    // Not awaited, so loading the push code doesn't hold up the first screen.
    if (this.phone.isNative) void this.startPush();
    // Awaited, so that the wait for the first screen below begins after the move to the home tab.
    if (this.auth.isUserLoggedIn() && this.startsAtHome()) await this.navController.navigateRoot('tabs/home');
    void this.appUpdates.check();
    // Looks for updates again each time the app comes back to the front. The assignment happens
    // only while there is no subscription, so a second run adds none.
    this.resumeSubscribe ??= this.phone.resume$.subscribe(() => void this.appUpdates.check());
    // The observable replays its latest value, so this also resolves if the first navigation ended
    // before this line.
    await firstValueFrom(this.isFirstScreenShown.pipe(filter(isShown => isShown)));
  }

  /** Only phones get push messages; a browser does without what belongs to them. */
  private async startPush(): Promise<void> {
    // Imported only when needed, which keeps the push code out of what a browser loads at the
    // start.
    const { NotificationProvider } = await import('@core/push/notification-provider');
    this.injector.get(NotificationProvider).init();
  }

  /** A phone starts at its first screen, unless it is to sign out; in a browser, people reload or follow an address. */
  private startsAtHome(): boolean {
    // The first alternative is tied to the start of the path, the second matches anywhere in it.
    // On a phone "/logout" therefore stays where it is, while "/tabs/jobs" goes to the home tab if
    // somebody is signed in.
    return this.phone.isNative && !/^\/logout|developer-handbook/.test(this.location.path());
  }
}
