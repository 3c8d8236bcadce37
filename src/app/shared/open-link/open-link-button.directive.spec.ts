import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideRouter, Router } from '@angular/router';
import { AccountService } from '@core/account/account.service';
import { OnboardingService } from '@domains/onboarding/onboarding.service';
import { playOverlays } from '@core/overlays/overlays.fixture';
import { UtilityService } from '@core/overlays/utility.service';
import { ServicesProvider } from '@core/rest/services-provider';
import { createRoutes } from '@core/routes/app.routes';
import { AuthService } from '@core/session';
import { SoftBanFacade } from '@core/soft-ban/soft-ban.facade';
import { SoftBanService } from '@core/soft-ban/soft-ban.service';
import { of } from 'rxjs';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { type LinkRecord, OpenLinkButtonDirective } from './open-link-button.directive';

@Component({
  imports: [OpenLinkButtonDirective],
  template: '<button zelvoOpenLinkButton [link]="link()" (onActionCompletion)="results.push($event)">Go</button>',
})
class HostComponent {
  readonly link = signal<LinkRecord | null>(null);
  readonly results: unknown[] = [];
}

const utility = { openExternalLink: vi.fn() };
const overlays = { modal: vi.fn(), tellFailure: vi.fn() };
const services = { backendGetCall: vi.fn(), getTimesheetCount: () => of(undefined) };

beforeEach(() => {
  vi.resetAllMocks();
  TestBed.configureTestingModule({
    providers: [
      provideRouter(
        createRoutes(
          () => class {},
          () => class {},
        ),
      ),
      { provide: UtilityService, useValue: utility },
      playOverlays(overlays),
      { provide: ServicesProvider, useValue: services },
      {
        provide: AuthService,
        useValue: {
          isInitialised$: of(true),
          isUserLoggedIn$: of(true),
          loadCachedUser: async () => {},
          isUserLoggedIn: () => true,
          userIs: (type: string) => type.toLowerCase() === 'carer',
          getUser: () => ({ custom: { account_type: 'Carer' } }),
        },
      },
      { provide: AccountService, useValue: { account: async () => ({ approved: true }) } },
      {
        provide: OnboardingService,
        useValue: {
          checkUserVerifiedOrApproved: async () => ({ smsVerified: true }),
          checkSetupStarted: async () => {},
        },
      },
      { provide: SoftBanFacade, useValue: { initSoftBanStatus: () => {}, isSoftBanActive$: of(false) } },
      { provide: SoftBanService, useValue: {} },
    ],
  });
});

async function press(link: LinkRecord | null, times = 1): Promise<unknown[]> {
  const fixture = TestBed.createComponent(HostComponent);
  fixture.componentInstance.link.set(link);
  await fixture.whenStable();
  for (let press = 0; press < times; press++) fixture.nativeElement.querySelector('button').click();
  await fixture.whenStable();
  return fixture.componentInstance.results;
}

describe('an internal link', () => {
  it.each([
    ['jobs', '/tabs/jobs/carer'],
    ['searchWorkers', '/search/triage'],
    ['clientAccount', '/client-account'],
    ['clientAbout', '/client-account/about'],
    ['clientNeeds', '/client-account/supportneeds-details'],
    ['clientHousehold', '/client-account/household-details'],
    ['verifyMobile', '/onboarding/verify-mobile'],
    ['yourName', '/onboarding/your-name'],
    ['profilePhoto', '/onboarding/profile-photo'],
    ['lastMinuteJobsList', '/tabs/jobs/carer'],
    ['inbox', '/tabs/inbox'],
    ['supportHours', '/tabs/timesheets'],
    ['sirs', '/educate-support-worker/sirs/step1'],
    ['wcc', '/educate-support-worker/wcc/step1'],
    ['taxCalculator', '/accounts/billingpayment/taxcalculator'],
    ['workers', '/tabs/manage-workers'],
  ])(
    '"%s" leads to %s',
    async (ctaLink, path) => {
      expect(await press({ ctaType: 'internal', ctaLink })).toEqual([undefined]);
      // The first one loads all tabs.
      await vi.waitFor(() => expect(TestBed.inject(Router).url).toBe(path), 60_000);
    },
    70_000,
  );

  it('opens the Last Minute list on the jobs tab', async () => {
    await press({ ctaType: 'internal', ctaLink: 'lastMinuteJobsList' });
    const router = TestBed.inject(Router);
    await vi.waitFor(() => expect(router.lastSuccessfulNavigation()?.extras.state).toEqual({ id: 'flex' }));
  });

  it.each([
    ['weeklyReliability', 'weekly-evaluation-modal', 'WeeklyEvaluationModalComponent'],
    ['monthlyReliability', 'monthly-evaluation-modal', 'MonthlyEvaluationModalComponent'],
    ['oneoffReliability', 'one-off-evaluation-modal', 'OneOffEvaluationModalComponent'],
  ])('"%s" opens its evaluation, under the id by which it closes itself', async (ctaLink, id, name) => {
    await press({ ctaType: 'internal', ctaLink, ctaData: { id: 42 } });
    await vi.waitFor(() =>
      expect(overlays.modal).toHaveBeenCalledWith(
        expect.objectContaining({ id, cssClass: 'fullpage-modal', componentProps: { assessmentId: 42 } }),
      ),
    );
    expect(overlays.modal.mock.lastCall![0].component.name).toContain(name);
  });

  it('opens one dialog for two quick presses', async () => {
    await press({ ctaType: 'internal', ctaLink: 'postAJob' }, 2);
    await vi.waitFor(() => expect(overlays.modal).toHaveBeenCalled(), 15_000);
    expect(overlays.modal).toHaveBeenCalledTimes(1);
  });

  it('with a key that this app lacks does nothing, and still reports completion', async () => {
    expect(await press({ ctaType: 'internal', ctaLink: 'constructor' })).toEqual([undefined]);
    expect(TestBed.inject(Router).url).toBe('/');
  });
});

describe('a ping', () => {
  it('reports what the back end answered', async () => {
    services.backendGetCall.mockResolvedValueOnce(true).mockResolvedValueOnce(false);
    expect(await press({ ctaType: 'ping', ctaLink: '/reminders/7/done?by=app' })).toEqual([true]);
    expect(await press({ ctaType: 'ping', ctaLink: '/reminders/7/done?by=app' })).toEqual([false]);
    expect(services.backendGetCall).toHaveBeenCalledWith('/reminders/7/done?by=app');
  });

  it('that fails says so and reports nothing', async () => {
    const failure = new Error('No answer');
    services.backendGetCall.mockRejectedValueOnce(failure);
    expect(await press({ ctaType: 'ping', ctaLink: '/reminders/7/done' })).toEqual([]);
    expect(overlays.tellFailure).toHaveBeenCalledWith(failure);
  });
});

it('opens every other link outside the app', async () => {
  for (const ctaType of ['external', 'Internal', null]) {
    expect(await press({ ctaType, ctaLink: 'https://www.example.com/' })).toEqual([undefined]);
  }
  expect(utility.openExternalLink.mock.calls).toEqual(Array(3).fill(['https://www.example.com/']));
});
