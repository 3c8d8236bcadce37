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

  follow(): void {
    this.router.events.pipe(filter(event => event instanceof NavigationError)).subscribe(({ url, error }) => {
      console.error('A page could not be opened: ' + describeFailure(error));
      this.tell(url).catch(failure => console.error('Nobody was told: ' + describeFailure(failure)));
    });
    addEventListener('unhandledrejection', ({ reason }) => {
      if (lostScript.test(String(reason))) void this.overlays.tellFailure(reason, actionFailed);
    });
  }

  private async tell(url: string): Promise<void> {
    const alert = await this.overlays.alert(notice('Error', actionFailed));
    await alert.closed;
    // At the start there is no page to stay on.
    if (!this.router.lastSuccessfulNavigation()) await this.router.navigateByUrl(url);
  }
}
