import { type HttpErrorResponse, type HttpInterceptorFn } from '@angular/common/http';
import { inject, Service } from '@angular/core';
import { Router } from '@angular/router';
import { catchError, EMPTY, throwError } from 'rxjs';
import { OverlaysService } from '../overlays/overlays.service';

const maintenancePath = '/maintenance-downtime';

/** Tells the person once about an outage, however many requests run into it. */
@Service()
export class MaintenanceNotice {
  private readonly router = inject(Router);
  private readonly overlays = inject(OverlaysService);
  private isOpen = false;

  async show(): Promise<void> {
    if (this.isOpen || this.router.url === maintenancePath) return;
    this.isOpen = true;
    const alert = await this.overlays.alert({
      header: 'Maintenance',
      message: 'Zelvo is currently undergoing maintenance. Please try again later',
      buttons: ['Ok'],
    });
    await alert.closed;
    this.isOpen = false;
    await this.router.navigateByUrl(maintenancePath);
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
