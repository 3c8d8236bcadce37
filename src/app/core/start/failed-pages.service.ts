import { inject, Service } from '@angular/core';
import { NavigationError, Router } from '@angular/router';
import { filter } from 'rxjs';
import { describeFailure } from '../api';
import { OverlaysService } from '../overlays/overlays.service';

/** Tells the person when a page can't open, as without a network, over which its scripts come. */
@Service()
export class FailedPages {
  private readonly overlays = inject(OverlaysService);
  private readonly router = inject(Router);

  follow(): void {
    this.router.events.pipe(filter(event => event instanceof NavigationError)).subscribe(async ({ error }) => {
      console.error('A page could not be opened: ' + describeFailure(error));
      await this.overlays.tellFailure(error);
    });
  }
}
