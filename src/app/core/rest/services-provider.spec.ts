import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { environment } from '@env';
import { firstValueFrom } from 'rxjs';
import { afterEach, beforeEach, describe, expect, it } from 'vitest';
import { BrowserPhone } from '../device/browser-phone';
import { Phone } from '../device/phone';
import { AuthService } from '../session';
import { ResourceState } from './resource-state';
import { ServicesProvider } from './services-provider';

describe('the REST endpoint table', () => {
  let http: HttpTestingController;
  let services: ServicesProvider;

  beforeEach(() => {
    TestBed.configureTestingModule({
      providers: [
        provideHttpClient(),
        provideHttpClientTesting(),
        { provide: Phone, useClass: BrowserPhone },
        {
          provide: AuthService,
          useValue: { getUser: () => null, inThisSession: (answer: Promise<unknown>) => answer },
        },
      ],
    });
    http = TestBed.inject(HttpTestingController);
    services = TestBed.inject(ServicesProvider);
  });

  afterEach(() => {
    http.verify();
    environment.isLocalHost = true;
  });

  it('sends each operation to its own address, with every id as one piece of the path', () => {
    const device = { model: '', platform: '', uuid: '', version: '', manufacturer: '', serial: '' };
    const state = (configuration: ConstructorParameters<typeof ResourceState>[0]) =>
      TestBed.runInInjectionContext(() => new ResourceState(configuration));
    const invitations = state({ resource: 'invitations', namespace: 'workers', apiVersion: 'api/v1' });
    const alerts = state({ resource: 'job_notification_filters', acctScoped: true });
    const body = { incident_user: { reason: '' } };
    const calls: [() => unknown, string][] = [
      [() => services.registerDevice('t', device), 'POST /api/ionic_authentication/register_push_tokens.json'],
      [() => services.latestAppVersion('1'), 'POST /api/mobile/current_version.json'],
      [() => services.resetPassword('a@b.c', 'Email'), 'POST /users/password.json'],
      [() => services.resetPassword('a@b.c', 'SMS'), 'POST /users/password_reset.json'],
      [() => services.getZelvoDigitalId('7/../8'), 'GET /profiles/search_digital/7%2F..%2F8.json'],
      [() => services.jobFilters.filterKey(alerts, {}), 'POST /workers/job_notification_filters/get_key.json'],
      [() => services.invitations.acceptInvite(invitations, 'a?'), 'GET /api/v1/workers/invitations/a%3F/accept.json'],
      [() => services.invitations.declineInvite(invitations, 'b'), 'GET /api/v1/workers/invitations/b/decline.json'],
      [() => services.getUnblockUserReasons(5), 'GET /api/v1/incidents/users/5/unblocks/new.json'],
      [() => services.blockUser(5, body), 'POST /api/v1/incidents/users/5/blocks.json'],
      [() => services.unblockUser(5, body), 'POST /api/v1/incidents/users/5/unblocks.json'],
      [() => services.backendGetCall('/a/b?c=d'), 'GET /a/b.json?c=d'],
    ];
    for (const [call, expected] of calls) {
      void call();
      const { request } = http.expectOne(() => true);
      expect(`${request.method} ${request.urlWithParams.slice(environment.apiUrl.length)}`).toBe(expected);
    }
    environment.isLocalHost = false;
    void services.registerDevice('t', device);
    http.expectOne(`${environment.apiUrl}/ionic_authentication/register_push_tokens`);
  });

  it('tells a success by the status 200 alone', async () => {
    for (const [status, isSuccess] of [
      [200, true],
      [201, false],
      [204, false],
    ] as const) {
      const blocked = services.blockUser(5, { incident_user: { reason: 'rude' } });
      http.expectOne(() => true).flush(null, { status, statusText: 'Fine' });
      expect(await blocked).toBe(isSuccess);
    }
  });

  it('goes on without counts, strength or credentials when the back end fails', async () => {
    const answers = [
      firstValueFrom(services.getTimesheetCount()),
      firstValueFrom(services.checkPasswordStrength('secret')),
      services.getAwsCredentials(),
    ];
    for (const request of http.match(() => true)) request.flush(null, { status: 500, statusText: 'Broken' });
    expect(await Promise.all(answers)).toEqual([{}, {}, null]);

    const refused = services.userMessageTemplate();
    http.expectOne(() => true).flush(null, { status: 500, statusText: 'Broken' });
    await expect(refused).rejects.toMatchObject({ status: 500 });

    const unreadable = firstValueFrom(services.checkPasswordStrength('secret'));
    http.expectOne(() => true).flush({ odd: true });
    await expect(unreadable).rejects.toBeInstanceOf(TypeError);
  });
});
