import type { HttpInterceptorFn } from '@angular/common/http';
import { inject, Service } from '@angular/core';
import { defer, tap } from 'rxjs';
import { LoaderService } from '../overlays/loader.service';

@Service()
export class RequestCounter {
  private readonly loaderService = inject(LoaderService);
  private inFlight = 0;

  begin(): void {
    this.inFlight++;
    this.loaderService.show();
  }

  end(): void {
    if (--this.inFlight === 0) this.loaderService.hide();
  }
}

export const loaderInterceptor: HttpInterceptorFn = (request, next) => {
  const counter = inject(RequestCounter);
  return defer(() => {
    counter.begin();
    const end = () => counter.end();
    return next(request).pipe(tap({ complete: end, error: end, unsubscribe: end }));
  });
};
