import { effect, inject, type Signal } from '@angular/core';
import type { PostedJob } from '@domains/jobs/jobs.service';
import { lastMinuteJobPath } from '@domains/last-minute/last-minute-path';
import { NavController } from '@ionic/angular/nav-controller';

/** A booked job has a page of its own: who comes to the open one, by an old link or since they stayed there, is led there. */
export function leadToBooked(side: 'carer' | 'consumer', job: Signal<PostedJob | undefined>) {
  const navController = inject(NavController);
  effect(() => {
    const shown = job();
    if (!shown) return;
    const path = lastMinuteJobPath(shown, side);
    if (path.startsWith('/flex/jobs/open/')) return;
    // The client's way back leads past the offers, as it does after a booking of their own.
    const queryParams = side === 'consumer' ? { redirectUrl: '/tabs/jobs' } : {};
    void navController.navigateForward(path, { replaceUrl: true, queryParams });
  });
}
