import { inject } from '@angular/core';
import { Router, type UrlTree } from '@angular/router';
import { environment } from '@env';
import { NavController } from '@ionic/angular/nav-controller';
import { filter, takeUntil } from 'rxjs';
import { AppConfig } from '../config/app-config';
import { type AlertOptions, OverlaysService } from '../overlays/overlays.service';
import { AuthService } from '../session';

/** A push message, ready for its handler. */
export interface PushData {
  /** `item` comes from outside. What it holds depends on the kind, and may be missing. */
  payload: { kind?: string; item?: Readonly<Record<string, unknown>> };
  title?: string;
  message?: string;
}

type NavigationOptions = Parameters<NavController['navigateForward']>[1];

/** What one message does in the app. Made for the message, and gone with its alert or modal. */
export abstract class BaseNotification {
  protected readonly router = inject(Router);
  protected readonly navController = inject(NavController);
  protected readonly overlays = inject(OverlaysService);
  protected readonly auth = inject(AuthService);
  protected readonly item: Readonly<Record<string, unknown>>;

  constructor(protected readonly pushData: PushData) {
    this.item = pushData.payload.item ?? {};
  }

  /** The message has come. */
  async process(): Promise<void> {
    await this.showAlert();
  }

  /** The person wants to see what the message is about. */
  abstract viewNotification(): Promise<void>;

  async showAlert(): Promise<void> {
    const { title } = this.pushData;
    // Android keeps the words of a message that was tapped outside the app to itself.
    const message = this.pushData.message || (title ? '' : 'You have a new notification.');
    const isInvitation = message.includes(`${environment.webAppUrl}/lobbies/`);
    const alert = await this.overlays.alert({
      header: title || AppConfig.brand.name,
      message: isInvitation ? 'Video chat invitation' : message,
      cssClass: 'white-space-pre-wrap',
      buttons: this.buttons(),
      isOfNoPage: true,
    });
    // Whoever signs in next on this phone must not read it.
    this.auth.userAuthStatusSubject
      .pipe(
        filter(isSignedIn => !isSignedIn),
        takeUntil(alert.closed),
      )
      .subscribe(() => void alert.dismiss());
  }

  currentRoute(): string {
    return this.router.url;
  }

  buttons(): NonNullable<AlertOptions['buttons']> {
    return [
      { text: 'Ignore', role: 'cancel' },
      { text: 'View', handler: () => void this.viewNotification() },
    ];
  }

  /** What has to be fetched before there is something to see. */
  protected fetch<Answer>(ask: () => Promise<Answer>): Promise<Answer> {
    return this.overlays.busy('Loading...', ask);
  }

  /** The address below `path`. Each part is one segment of it, whatever the message put there. */
  protected placeOf(path: string, ...parts: unknown[]): UrlTree {
    return this.router.createUrlTree([path, ...parts.map(part => String(part ?? ''))]);
  }

  /** Whatever a link added to the address when it led there. */
  protected isOpen(place: UrlTree): boolean {
    return this.currentRoute().split('?')[0] === this.router.serializeUrl(place);
  }

  protected async goTo(place: UrlTree | string, options?: NavigationOptions): Promise<void> {
    if (await this.overlays.makeRoom()) await this.navController.navigateForward(place, options);
  }
}
