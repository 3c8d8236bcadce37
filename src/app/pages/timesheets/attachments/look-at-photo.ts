import type { ModerationCredentials, ServiceFailure, Verdict } from './aws-rekognition.service';

export interface Look {
  photo: File;
  credentials: ModerationCredentials;
  /** Empty for the vendor's own address. */
  address: string;
}

export type Answer = { verdict: Verdict } | { failure: ServiceFailure };

/** Has the outside service look at a photo. Signing one takes seconds, so a thread of its own does it. */
export function lookAtPhoto(look: Look, ending: AbortSignal): Promise<Verdict> {
  const worker = new Worker(new URL('./look-at-photo.worker', import.meta.url), { type: 'module' });
  return new Promise<Verdict>((done, fail) => {
    worker.onmessage = ({ data }: MessageEvent<Answer>) =>
      'verdict' in data ? done(data.verdict) : fail(data.failure as Error);
    // Without a message, its script could not be loaded.
    worker.onerror = ({ message }) => fail(new Error(message || 'Failed to fetch'));
    ending.addEventListener('abort', () => fail(new Error('Nobody waits any more')));
    worker.postMessage(look);
  }).finally(() => worker.terminate());
}
