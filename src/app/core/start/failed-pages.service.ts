import { inject, Service } from '@angular/core';
import { NavigationError, Router } from '@angular/router';
import { filter } from 'rxjs';
import { describeFailure } from '../api';
import { OverlaysService } from '../overlays/overlays.service';
import { notice } from '../overlays/plain-alerts';
import { actionFailed } from '../overlays/texts';

/** Tells the person when a page can't open, as without a network, over which its scripts come. */
@Service()
export class FailedPages {
  private readonly overlays = inject(OverlaysService);
  private readonly router = inject(Router);

  follow(): void {
    this.router.events.pipe(filter(event => event instanceof NavigationError)).subscribe(({ url, error }) => {
      console.error('A page could not be opened: ' + describeFailure(error));
      this.tell(url).catch(failure => console.error('Nobody was told: ' + describeFailure(failure)));
    });
  }

  private async tell(url: string): Promise<void> {
    const alert = await this.overlays.alert(notice('Error', actionFailed));
    await alert.closed;
    // At the start there is no page to stay on.
    if (!this.router.lastSuccessfulNavigation()) await this.router.navigateByUrl(url);
  }
}
