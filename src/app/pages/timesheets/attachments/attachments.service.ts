import { inject, Service } from '@angular/core';
import { describeFailure } from '@core/api';
import { now, onDevice } from '@core/dates';
import { type AwsCredentials, ServicesProvider } from '@core/rest/services-provider';
import { forgetAtSignOut } from '@core/session/forget-at-sign-out';
import { StorageService } from '@core/storage/storage.service';
import { SingleFlight } from '@core/util/single-flight';
import { AwsRekognitionService } from './aws-rekognition.service';

/** Credentials that end sooner are replaced: they shall last for the check of a photo. */
const leastMinutesLeft = 5;

/** On the device, which forgets it at sign-out. */
const acceptanceKey = 'accepted-attachments-guidelines';

/** What a worker needs to add photos: the rules accepted once, and credentials for the check, which the back end lends. */
@Service()
export class AttachmentsService {
  private readonly services = inject(ServicesProvider);
  private readonly awsRekognitionService = inject(AwsRekognitionService);
  private readonly storage = inject(StorageService);
  private readonly fetching = new SingleFlight();
  private expiration?: string;
  hasAcceptedGuidelines = false;

  constructor() {
    forgetAtSignOut(() => {
      this.expiration = undefined;
      this.hasAcceptedGuidelines = false;
    });
  }

  async readAcceptance(): Promise<boolean> {
    try {
      await this.storage.ready();
      this.hasAcceptedGuidelines ||= (await this.storage.get(acceptanceKey)) === true;
    } catch (failure) {
      console.error('Whether the guidelines were accepted could not be read:', describeFailure(failure));
    }
    return this.hasAcceptedGuidelines;
  }

  acceptGuidelines(): void {
    this.hasAcceptedGuidelines = true;
    this.storage.set(acceptanceKey, true).catch(() => {}); // then they only show again sooner
  }

  /** Never rejects: without credentials, the check of a photo says that it could not be made. */
  async checkCredentialsExpiration(): Promise<void> {
    const minutesLeft = onDevice(this.expiration).diff(now()).as('minutes');
    if (!(minutesLeft >= leastMinutesLeft)) await this.fetching.run(() => this.initializeAwsClient());
  }

  fetchAWSCredentials(): Promise<AwsCredentials | null> {
    return this.services.getAwsCredentials();
  }

  private async initializeAwsClient(): Promise<void> {
    const { access_key_id, secret_access_key, session_token, expiration } = (await this.fetchAWSCredentials()) ?? {};
    if (!access_key_id || !secret_access_key || !session_token || !expiration) return;
    this.expiration = expiration;
    this.awsRekognitionService.initializeClient({
      accessKeyId: access_key_id,
      secretAccessKey: secret_access_key,
      sessionToken: session_token,
      expiration,
    });
  }
}
