import type { Stage } from './environment';

/** Put in by the build, from the settings that the machine which builds the app holds. */
declare const BUILD_SETTINGS: string;
const settings = JSON.parse(BUILD_SETTINGS) as Record<string, string | undefined>;
const setting = (name: string) => settings[`ZELVO_${name}`] ?? '';
/** One without which the app does all that people need. */
const optionalSetting = setting;

export const stage: Stage = {
  production: true,
  environmentName: 'production',
  apiKey: setting('API_KEY'),
  scheme: 'https',
  baseUrl: setting('BASE_URL'),
  basePath: '/app',
  apiHeaders: {},
  isLocalHost: true,
  sendBirdAppId: setting('CHAT_APP_ID'),
  channel: 'Production',
  spreedlyKey: setting('CARD_KEY'),
  cardEntryScript: setting('CARD_ENTRY_SCRIPT'),
  recaptchaKey: optionalSetting('RECAPTCHA_KEY'),
  requireRecaptchaForSignup: false,
  servicePath: '/service',
  welcomeVideo: { stream: setting('WELCOME_VIDEO'), poster: setting('WELCOME_VIDEO_POSTER') },
  photoCheckAddress: '',
  serviceRequestSurvey: setting('SERVICE_REQUEST_SURVEY'),
  segment: {
    writeKey: setting('ANALYTICS_WRITE_KEY'),
    cdnDomain: setting('ANALYTICS_CDN_DOMAIN'),
    apiDomain: setting('ANALYTICS_API_DOMAIN'),
  },
  datadogConfig: {
    common: {
      clientToken: setting('MONITORING_CLIENT_TOKEN'),
      site: setting('MONITORING_SITE'),
      service: 'zelvo-mobile-app',
    },
    browserLogs: { forwardConsoleLogs: 'all', telemetrySampleRate: 100 },
    rum: { applicationId: setting('MONITORING_APPLICATION_ID'), defaultPrivacyLevel: 'mask' },
  },
};
