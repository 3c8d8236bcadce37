import { inject, Service } from '@angular/core';
import { Actions, createEffect, ofType, type OnInitEffects } from '@ngrx/effects';
import { catchError, defaultIfEmpty, map, of, switchMap, takeUntil, tap } from 'rxjs';
import { SoftBanService } from './soft-ban.service';
import { softBanActions } from './soft-ban.store';

@Service()
export class SoftBanEffects implements OnInitEffects {
  private readonly actions = inject(Actions);
  private readonly softBanService = inject(SoftBanService);

  readonly start = createEffect(
    () =>
      this.actions.pipe(
        ofType(softBanActions.initState),
        tap(() => this.softBanService.initSoftBanFeature()),
      ),
    { dispatch: false },
  );

  /** Who can't be asked about isn't restricted. After a sign-out nobody waits for the answer any more. */
  readonly getStatus = createEffect(() =>
    this.actions.pipe(
      ofType(softBanActions.getStatus),
      switchMap(() =>
        this.softBanService.getSoftBanStatus$().pipe(
          defaultIfEmpty(false),
          catchError(() => of(false)),
          map(status => softBanActions.setStatus({ trigger: 'SoftBanEffects', status })),
          takeUntil(this.actions.pipe(ofType(softBanActions.resetState))),
        ),
      ),
    ),
  );

  ngrxOnInitEffects() {
    return softBanActions.initState();
  }
}
