/*
 * Checks that the answer about nearby workers is always one boolean, whatever the back end sends.
 */
import { TestBed } from '@angular/core/testing';
import { EMPTY, firstValueFrom, of, throwError } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { ApiService } from '@core/api';
import { ConsumersService } from './consumers.service';

it('promises workers nearby only when the back end does', async () => {
  // The failing row makes the service log an error, which would otherwise clutter the test output.
  vi.spyOn(console, 'error').mockReturnValue();
  const gqlQuery$ = vi.fn();
  TestBed.configureTestingModule({ providers: [{ provide: ApiService, useValue: { gqlQuery$ } }] });
  const consumers = TestBed.inject(ConsumersService);
  const enough = of({ user: { profile: { enoughCarersInSuburb: true } } });
  // The last row completes without a value; firstValueFrom would reject there if the service
  // supplied no default.
  for (const [answer, expected] of [
    [enough, true],
    [of({ user: { profile: null } }), false],
    [throwError(() => ({ graphQLErrors: [] })), false],
    [EMPTY, false],
  ] as const) {
    gqlQuery$.mockReturnValue(answer);
    expect(await firstValueFrom(consumers.getEnoughCarersInSuburb())).toBe(expected);
  }
});
