import { Component, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { TestBed } from '@angular/core/testing';
import { ActivatedRoute, provideRouter } from '@angular/router';
import { RouterTestingHarness } from '@angular/router/testing';
import { of } from 'rxjs';
import { FeatureFlagFacade } from './feature-flag.facade';
import { createFeatureFlagResolveData, FeatureFlagResolver, selectResolvedFeatureFlags } from './feature-flag.resolver';

@Component({ template: '' })
class Page {
  readonly featureFlags = toSignal(selectResolvedFeatureFlags(inject(ActivatedRoute).data));
}

it('gives a screen the flags that its route names, or none', async () => {
  const resolve = { featureFlags: FeatureFlagResolver };
  const data = { resolveFeatureFlags: createFeatureFlagResolveData(['a'], { state: 'NSW' }) };
  const facade = {
    isFeatureEnabled$: ([key]: string[], { state }: { state: string }) => of({ [key]: state === 'NSW' }),
  };
  TestBed.configureTestingModule({
    providers: [
      provideRouter([
        { path: 'some', component: Page, resolve, data },
        { path: 'none', component: Page, resolve },
      ]),
      { provide: FeatureFlagFacade, useValue: facade },
    ],
  });
  const harness = await RouterTestingHarness.create();
  expect((await harness.navigateByUrl('/some', Page)).featureFlags()).toEqual({ a: true });
  expect((await harness.navigateByUrl('/none', Page)).featureFlags()).toEqual({});
});
