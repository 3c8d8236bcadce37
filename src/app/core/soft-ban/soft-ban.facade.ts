import { inject, Service } from '@angular/core';
import { Store } from '@ngrx/store';
import { distinctUntilChanged, filter, map, type Observable, take } from 'rxjs';
import { softBanActions, softBanFeature } from './soft-ban.store';

@Service()
export class SoftBanFacade {
  private readonly store = inject(Store);
  private readonly state$ = this.store.select(softBanFeature.selectSoftBanFeatureState);

  /** Speaks once the status is known. */
  readonly isSoftBanActive$: Observable<boolean> = this.state$.pipe(
    filter(({ loaded }) => loaded),
    map(({ hasActiveSoftBan }) => hasActiveSoftBan),
    distinctUntilChanged(),
  );

  canShowModal$(route: string): Observable<boolean> {
    return this.state$.pipe(map(({ modalShownRoutes }) => !modalShownRoutes.includes(route)));
  }

  /** Asks for the status, unless it is known or on its way. */
  initSoftBanStatus(trigger: string): void {
    this.state$.pipe(take(1)).subscribe(({ loaded, loading }) => {
      if (!loaded && !loading) this.store.dispatch(softBanActions.getStatus({ trigger }));
    });
  }

  setSoftBanStatus(trigger: string, status: boolean): void {
    this.store.dispatch(softBanActions.setStatus({ trigger, status }));
  }

  resetSoftBanStatus(trigger: string): void {
    this.store.dispatch(softBanActions.resetState({ trigger }));
  }

  addModalShownRoute(trigger: string, route: string): void {
    this.store.dispatch(softBanActions.addModalShownRoute({ trigger, route }));
  }
}
