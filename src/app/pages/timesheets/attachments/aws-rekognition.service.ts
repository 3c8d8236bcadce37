import { Service } from '@angular/core';
import { forgetAtSignOut } from '@core/session/forget-at-sign-out';
import { environment } from '@env';
import { lookAtPhoto } from './look-at-photo';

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

export interface ServiceFailure {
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
  private credentials?: ModerationCredentials;
  lookAt = lookAtPhoto;

  constructor() {
    forgetAtSignOut(() => (this.credentials = undefined));
  }

  /** The newest credentials serve everybody. */
  initializeClient(credentials: ModerationCredentials): void {
    this.credentials = credentials;
  }

  /** Nothing when there were no credentials to ask with. Rejects with an error whose message tells what is wrong. */
  async validateImage(photo: File): Promise<Verdict | undefined> {
    const { credentials } = this;
    if (!credentials) return undefined;
    const ending = new AbortController();
    const timer = setTimeout(() => ending.abort(), longestCheckMs);
    try {
      return await this.lookAt({ photo, credentials, address: environment.photoCheckAddress }, ending.signal);
    } catch (failure) {
      throw ending.signal.aborted ? new Error(uploadTimeOut) : explain(failure as ServiceFailure);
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
