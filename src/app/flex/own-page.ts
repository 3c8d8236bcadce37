import { effect, inject, type Signal } from '@angular/core';
import type { PostedJob } from '@domains/jobs/jobs.service';
import { lastMinuteJobPath } from '@domains/last-minute/last-minute-path';
import { NavController } from '@ionic/angular/nav-controller';

/**
 * A job has one page until it is booked and another one from then on. Who comes to the wrong one, by an old link or since
 * they stayed there, is led to the other.
 */
export function leadToOwnPage(page: 'open' | 'booked', side: 'carer' | 'consumer', job: Signal<PostedJob | undefined>) {
  const navController = inject(NavController);
  effect(() => {
    const shown = job();
    if (!shown) return;
    const path = lastMinuteJobPath(shown, side);
    if (path.startsWith(`/flex/jobs/${page}/`)) return;
    // The client's way back leads past the offers, as it does after a booking of their own.
    const queryParams = side === 'consumer' && page === 'open' ? { redirectUrl: '/tabs/jobs' } : {};
    void navController.navigateForward(path, { replaceUrl: true, queryParams });
  });
}
