import { stage } from './stage';

export interface DatadogConfig {
  common: { clientToken: string; site: string; service: string };
  browserLogs: { forwardConsoleLogs: 'all'; telemetrySampleRate: number };
  rum: { applicationId: string; defaultPrivacyLevel: 'mask' };
}

/** What differs from stage to stage. */
export interface Stage {
  production: boolean;
  environmentName: string;
  apiKey: string;
  scheme: 'https' | 'http';
  /** The back end's host, without scheme or path. */
  baseUrl: string;
  basePath: string;
  apiHeaders: Record<string, string>;
  isLocalHost: boolean;
  sendBirdAppId: string;
  channel: string;
  spreedlyKey: string;
  /** The address of the card vendor's script; empty where no cards are taken. */
  cardEntryScript: string;
  recaptchaKey: string;
  requireRecaptchaForSignup: boolean;
  servicePath: string;
  /** What a new worker is shown: a stream, and the picture that stands for it. Their host signs the addresses. */
  welcomeVideo: { stream: string; poster: string };
  /** Where photos are looked at before they are sent; empty for the vendor's own address. */
  photoCheckAddress: string;
  /** Where a worker asks for a service category that a client lacks. */
  serviceRequestSurvey: string;
  segment?: { writeKey: string; cdnDomain: string; apiDomain: string };
  datadogConfig?: DatadogConfig;
}

export function createEnvironment({ segment, ...settings }: Stage) {
  return {
    ...settings,
    segmentConfig: segment && {
      ...segment,
      get cdnUrl(): string {
        return `${settings.scheme}://${this.cdnDomain}`;
      },
      /** Without a scheme, as the analytics client wants it. */
      get apiHost(): string {
        return `${this.apiDomain}/v1`;
      },
    },
    get serviceUrl(): string {
      return `${this.scheme}://${this.baseUrl}${this.servicePath}`;
    },
    get apiUrl(): string {
      return `${this.scheme}://${this.baseUrl}${this.basePath}`;
    },
    get actionCableUrl(): string {
      return `${this.scheme === 'https' ? 'wss' : 'ws'}://${this.baseUrl}${this.basePath}`;
    },
    get webAppUrl(): string {
      return `${this.scheme}://web.${this.baseUrl}`;
    },
  };
}

export const environment = createEnvironment(stage);
