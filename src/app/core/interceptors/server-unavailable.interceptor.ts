import { type HttpErrorResponse, type HttpInterceptorFn } from '@angular/common/http';
import { inject, Service } from '@angular/core';
import { NavigationEnd, Router } from '@angular/router';
import { catchError, EMPTY, filter, firstValueFrom, throwError } from 'rxjs';
import { OverlaysService } from '../overlays/overlays.service';
import { SingleFlight } from '../util/single-flight';

const maintenancePath = '/maintenance-downtime';

/** Tells the person once about an outage, however many requests run into it. */
@Service()
export class MaintenanceNotice {
  private readonly router = inject(Router);
  private readonly overlays = inject(OverlaysService);
  private readonly telling = new SingleFlight();

  show(): Promise<void> {
    return this.telling.run(async () => {
      // At the start there is no screen to alert over, and the one that comes may be the maintenance page itself.
      if (!this.router.lastSuccessfulNavigation()) await this.firstScreen();
      if (this.router.url === maintenancePath) return;
      await this.alert().catch(failure => console.error('The maintenance was not announced:', failure));
      await this.overlays.uncoverPages();
      await this.router.navigateByUrl(maintenancePath);
    });
  }

  private async alert(): Promise<void> {
    const alert = await this.overlays.alert({
      header: 'Maintenance',
      message: 'Zelvo is currently undergoing maintenance. Please try again later',
      buttons: ['Ok'],
    });
    await alert.closed;
  }

  private firstScreen(): Promise<unknown> {
    return firstValueFrom(this.router.events.pipe(filter(event => event instanceof NavigationEnd)));
  }
}

/** A request that meets maintenance ends without an answer and without a failure. */
export const serverUnavailableInterceptor: HttpInterceptorFn = (request, next) => {
  const notice = inject(MaintenanceNotice);
  return next(request).pipe(
    catchError((failure: HttpErrorResponse) => {
      if (failure.status === 503) {
        void notice.show();
        return EMPTY;
      }
      if (failure.status === 0) console.error('An error occurred:', failure.error);
      return throwError(() => failure);
    }),
  );
};
