import { inject, Service } from '@angular/core';
import { NavigationError, Router } from '@angular/router';
import { filter } from 'rxjs';
import { describeFailure } from '../api';
import { OverlaysService } from '../overlays/overlays.service';
import { notice } from '../overlays/plain-alerts';
import { actionFailed } from '../overlays/texts';

/** What browsers say when a script that a press asks for can't be loaded. */
const lostScript = /dynamically imported module|importing a module script/i;

/** Tells the person when a page or dialog can't open, as without a network, over which its scripts come. */
@Service()
export class FailedPages {
  private readonly overlays = inject(OverlaysService);
  private readonly router = inject(Router);
  private triedAgain?: string;

  follow(): void {
    this.router.events.pipe(filter(event => event instanceof NavigationError)).subscribe(({ url, error }) => {
      console.error('A page could not be opened: ' + describeFailure(error));
      void (lostScript.test(String(error)) ? this.offerAgain(url, error) : this.tell(url));
    });
    addEventListener('unhandledrejection', ({ reason }) => {
      if (lostScript.test(String(reason))) void this.overlays.tellFailure(reason, actionFailed);
    });
  }

  private async offerAgain(url: string, failure: unknown): Promise<void> {
    const isWanted = await this.overlays.offerRetry(failure, actionFailed);
    if (!isWanted && this.hasPage()) return;
    // Some browsers remember that a script failed until the app starts anew; and a newer app has other scripts.
    if (this.triedAgain === url) return location.assign(url);
    this.triedAgain = url;
    if (await this.router.navigateByUrl(url)) this.triedAgain = undefined;
  }

  private async tell(url: string): Promise<void> {
    const alert = await this.overlays.alert(notice('Error', actionFailed));
    await alert.closed;
    if (!this.hasPage()) await this.router.navigateByUrl(url);
  }

  /** At the start there is none to stay on. */
  private hasPage(): boolean {
    return !!this.router.lastSuccessfulNavigation();
  }
}
