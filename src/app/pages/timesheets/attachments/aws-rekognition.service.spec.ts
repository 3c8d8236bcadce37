/*
 * Checks how the photo check deals with missing credentials, failures and silence. A mock takes
 * the place of the function that would start a worker, so the tests decide what comes back and
 * when. What validateImage returns or rejects with is then compared with the messages that the
 * page shows or acts on.
 */
import { TestBed } from '@angular/core/testing';
import { AuthService } from '@core/session';
import { BehaviorSubject } from 'rxjs';
import { vi } from 'vitest';
import { AwsRekognitionService } from './aws-rekognition.service';
import type { lookAtPhoto } from './look-at-photo';

const lookAt = vi.fn<typeof lookAtPhoto>();
const credentials = { accessKeyId: 'a', secretAccessKey: 'b', sessionToken: 'c', expiration: '2027-01-05T10:00:00Z' };
const isUserLoggedIn$ = new BehaviorSubject(true);
const photo = new File(['ABC'], 'a.png', { type: 'image/png' });
let service: AwsRekognitionService;

beforeEach(() => {
  lookAt.mockReset();
  TestBed.configureTestingModule({ providers: [{ provide: AuthService, useValue: { isUserLoggedIn$ } }] });
  service = TestBed.inject(AwsRekognitionService);
  // Set before any check, since validateImage reads this field at each call.
  service.lookAt = lookAt;
});

it('asks nobody without credentials, and forgets them at sign-out', async () => {
  expect(await service.validateImage(photo)).toBeUndefined();
  service.initializeClient(credentials);
  isUserLoggedIn$.next(false);
  expect(await service.validateImage(photo)).toBeUndefined();
  expect(lookAt).not.toHaveBeenCalled();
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
  // The failure goes through explain: a lost connection becomes a time-out under either wording,
  // and one it doesn't know, such as the throttling, comes out with its own message.
  lookAt.mockRejectedValueOnce(failure);
  service.initializeClient(credentials);
  await expect(service.validateImage(photo)).rejects.toMatchObject({ message });
});

it('waits for a minute, not for ever', async () => {
  vi.useFakeTimers();
  // This look never answers and fails only when aborted. Its error is empty, so the expected
  // message must come from the aborted signal.
  lookAt.mockImplementationOnce(
    (_, ending) => new Promise((__, fail) => ending.addEventListener('abort', () => fail(new Error()))),
  );
  service.initializeClient(credentials);
  // The expectation is attached before the clock moves, so that the rejection already has a
  // handler when it comes.
  const check = expect(service.validateImage(photo)).rejects.toThrow('UploadTimeOut');
  await vi.advanceTimersByTimeAsync(60_000);
  await check;
  vi.useRealTimers();
});
