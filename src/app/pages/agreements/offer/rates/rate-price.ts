import { DestroyRef, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { AgreementsService, type CalculatedRate } from '@domains/agreements/agreements.service';
import { OverlaysService } from '@core/overlays/overlays.service';
import { catchError, defer, firstValueFrom, of, Subject, switchMap, timer } from 'rxjs';

/** What `getRates` is asked; nothing while the rate has no price. */
export type PriceQuestion = Parameters<AgreementsService['getRates']>[0] | undefined;

/** What the back end makes of one rate. Every change asks anew, and only the newest question counts. */
export class RatePrice {
  readonly answer = signal<Partial<CalculatedRate> | undefined>(undefined);
  readonly state = signal<'known' | 'asked' | 'failed'>('known');
  private readonly changes = new Subject<number>();
  private readonly ends = new Subject<void>();

  constructor(question: () => PriceQuestion, onEnd: () => void, { agreements, overlays, destroyRef }: Services) {
    const ask = defer(() => {
      const variables = question();
      return variables ? agreements.getRates(variables) : of(undefined);
    });
    this.changes
      .pipe(
        switchMap(waitMs =>
          timer(waitMs).pipe(
            switchMap(() => ask),
            catchError(failure => {
              void overlays.tellFailure(failure);
              return of('failed' as const);
            }),
          ),
        ),
        takeUntilDestroyed(destroyRef),
      )
      .subscribe(answer => {
        if (answer !== 'failed') this.answer.set(answer);
        this.state.set(answer === 'failed' ? answer : 'known');
        onEnd();
        this.ends.next();
      });
  }

  /** So many milliseconds after the last change. */
  ask(waitMs: number): void {
    this.state.set('asked');
    this.changes.next(waitMs);
  }

  /** Waits for the answer that is under way. False when it doesn't come, which the person has been told. */
  async settled(): Promise<boolean> {
    if (this.state() !== 'asked') return true;
    await firstValueFrom(this.ends);
    return this.state() === 'known';
  }
}

interface Services {
  agreements: AgreementsService;
  overlays: OverlaysService;
  destroyRef: DestroyRef;
}

/** Made once as a field, it gives each rate its price. */
export function injectRatePrice() {
  const services = {
    agreements: inject(AgreementsService),
    overlays: inject(OverlaysService),
    destroyRef: inject(DestroyRef),
  };
  return (question: () => PriceQuestion, onEnd = () => {}) => new RatePrice(question, onEnd, services);
}
