import { Service } from '@angular/core';
import { forgetAtSignOut } from '@core/session/forget-at-sign-out';
import { fromBase64 } from '@core/util/base64';
import { once } from '@core/util/once';
import type { LookAt } from './moderation-client';

export interface ModerationCredentials {
  accessKeyId: string;
  secretAccessKey: string;
  sessionToken: string;
  expiration: string;
}

/** What the service found in a picture. No labels mean that it may be shared. */
export interface Verdict {
  ModerationLabels?: object[];
}

interface ServiceFailure {
  name?: string;
  message?: string;
  Code?: string;
}

/** Of a check to which no answer came. */
export const uploadTimeOut = 'UploadTimeOut';
export const tooLarge = 'File size is too large. Max file size 5MB.';

/** Time enough for 5 MB over a poor line. */
const longestCheckMs = 60_000;

/** Has photos looked at by the outside service that knows what may not be shared. */
@Service()
export class AwsRekognitionService {
  /** The vendor's client is large, and only who adds photos needs it. */
  load = () => import('./moderation-client');
  private openClient?: () => Promise<LookAt>;

  constructor() {
    forgetAtSignOut(() => (this.openClient = undefined));
  }

  /** The newest credentials serve everybody. */
  initializeClient(credentials: ModerationCredentials): void {
    this.openClient = once(async () => (await this.load()).createModerationClient(credentials));
  }

  /** Nothing when there were no credentials to ask with. Rejects with an error whose message tells what is wrong. */
  async validateImage(dataUrl: string): Promise<Verdict | undefined> {
    if (!this.openClient) return undefined;
    const ending = new AbortController();
    let timer: ReturnType<typeof setTimeout> | undefined;
    const patience = new Promise<never>((_, giveUp) => {
      timer = setTimeout(() => {
        giveUp(new Error(uploadTimeOut));
        ending.abort();
      }, longestCheckMs);
    });
    const check = async () => {
      const lookAt = await this.openClient!();
      return lookAt(fromBase64(dataUrl.slice(dataUrl.indexOf('base64,') + 'base64,'.length)), ending.signal);
    };
    try {
      return await Promise.race([check(), patience]);
    } catch (failure) {
      throw explain(failure as ServiceFailure);
    } finally {
      clearTimeout(timer);
    }
  }
}

/** Browsers name a lost connection each in their own way. */
const isOutOfReach = (message: string) => /Failed to fetch|Load failed|NetworkError/.test(message);

function explain(failure: ServiceFailure): unknown {
  const { name, message = '', Code } = failure;
  if (name === 'ValidationException' && message.includes('Member must have length less than or equal')) {
    return new Error(tooLarge);
  }
  if (isOutOfReach(message)) return new Error(uploadTimeOut);
  if ([name, Code].includes('InvalidImageFormatException')) return new Error('Invalid image format');
  return failure;
}
