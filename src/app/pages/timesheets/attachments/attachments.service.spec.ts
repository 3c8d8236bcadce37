import { TestBed } from '@angular/core/testing';
import { setClock } from '@core/dates';
import { ServicesProvider } from '@core/rest/services-provider';
import { AuthService } from '@core/session';
import { StorageService } from '@core/storage/storage.service';
import { BehaviorSubject } from 'rxjs';
import { vi } from 'vitest';
import { AttachmentsService } from './attachments.service';
import { AwsRekognitionService } from './aws-rekognition.service';

const getAwsCredentials = vi.fn();
const initializeClient = vi.fn();
const isUserLoggedIn$ = new BehaviorSubject(true);
const lent = { access_key_id: 'a', secret_access_key: 'b', session_token: 'c', expiration: '2027-01-05T10:00:00Z' };
let service: AttachmentsService;

beforeEach(() => {
  vi.resetAllMocks();
  getAwsCredentials.mockResolvedValue(lent);
  TestBed.configureTestingModule({
    providers: [
      { provide: AuthService, useValue: { isUserLoggedIn$ } },
      { provide: AwsRekognitionService, useValue: { initializeClient } },
      { provide: ServicesProvider, useValue: { getAwsCredentials } },
      { provide: StorageService, useValue: {} },
    ],
  });
  service = TestBed.inject(AttachmentsService);
});

afterEach(() => setClock());

it('borrows anew when less than five minutes are left, and for the next person', async () => {
  // Nothing is held at 09:00, so the first loan is made. At 09:55 exactly five minutes are left
  // and it stays; at 09:55:01 and at 10:30 too little is left, which makes three. The two calls of
  // a pair share one request.
  for (const time of ['09:00', '09:55', '09:55:01', '10:30']) {
    setClock(`2027-01-05T${time.padEnd(8, ':00')}Z`);
    await Promise.all([service.checkCredentialsExpiration(), service.checkCredentialsExpiration()]);
  }
  expect(getAwsCredentials).toHaveBeenCalledTimes(3);
  // With an hour left again, only the sign-out can cause the fourth loan.
  setClock('2027-01-05T09:00:00Z');
  isUserLoggedIn$.next(false);
  await service.checkCredentialsExpiration();
  expect(getAwsCredentials).toHaveBeenCalledTimes(4);
});

it('keeps what it has when none are lent', async () => {
  // Null and an object without fields both end before the client is set up.
  getAwsCredentials.mockResolvedValueOnce(null).mockResolvedValueOnce({});
  await service.checkCredentialsExpiration();
  await service.checkCredentialsExpiration();
  expect(initializeClient).not.toHaveBeenCalled();
});
