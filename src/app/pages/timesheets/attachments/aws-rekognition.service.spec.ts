import { TestBed } from '@angular/core/testing';
import { AuthService } from '@core/session';
import { BehaviorSubject } from 'rxjs';
import { vi } from 'vitest';
import { AwsRekognitionService } from './aws-rekognition.service';
import type { LookAt } from './moderation-client';

const lookAt = vi.fn<LookAt>();
const credentials = { accessKeyId: 'a', secretAccessKey: 'b', sessionToken: 'c', expiration: '2027-01-05T10:00:00Z' };
const isUserLoggedIn$ = new BehaviorSubject(true);
let service: AwsRekognitionService;

beforeEach(() => {
  lookAt.mockReset();
  TestBed.configureTestingModule({ providers: [{ provide: AuthService, useValue: { isUserLoggedIn$ } }] });
  service = TestBed.inject(AwsRekognitionService);
  service.load = () => Promise.resolve({ createModerationClient: () => lookAt });
});

it('asks nobody without credentials, and forgets them at sign-out', async () => {
  expect(await service.validateImage('data:image/png;base64,QUJD')).toBeUndefined();
  service.initializeClient(credentials);
  isUserLoggedIn$.next(false);
  expect(await service.validateImage('data:image/png;base64,QUJD')).toBeUndefined();
  expect(lookAt).not.toHaveBeenCalled();
});

it('sends the bytes behind the mark', async () => {
  lookAt.mockResolvedValueOnce({ ModerationLabels: [], $metadata: {} });
  service.initializeClient(credentials);
  expect(await service.validateImage('data:image/png;base64,QUJD')).toMatchObject({ ModerationLabels: [] });
  expect([...lookAt.mock.calls[0]![0]]).toEqual([65, 66, 67]);
});

it.each([
  [
    { name: 'ValidationException', message: 'x: Member must have length less than or equal to 5' },
    'File size is too large. Max file size 5MB.',
  ],
  [{ name: 'TypeError', message: 'Failed to fetch' }, 'UploadTimeOut'],
  [{ name: 'TypeError', message: 'Load failed' }, 'UploadTimeOut'],
  [{ Code: 'InvalidImageFormatException', message: 'Request has invalid image format' }, 'Invalid image format'],
  [{ name: 'ThrottlingException', message: 'Slow down' }, 'Slow down'],
])('names what is wrong: %j', async (failure, message) => {
  lookAt.mockRejectedValueOnce(failure);
  service.initializeClient(credentials);
  await expect(service.validateImage('data:image/png;base64,QUJD')).rejects.toMatchObject({ message });
});

it('waits for a minute, not for ever', async () => {
  vi.useFakeTimers();
  lookAt.mockReturnValueOnce(new Promise(() => {}));
  service.initializeClient(credentials);
  const check = expect(service.validateImage('data:image/png;base64,QUJD')).rejects.toThrow('UploadTimeOut');
  await vi.advanceTimersByTimeAsync(60_000);
  await check;
  vi.useRealTimers();
});
