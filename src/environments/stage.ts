import type { Stage } from './environment';

/** The local stage: app and sandbox share one origin, so that no address is built in. The keys mean nothing anywhere. */
const host = globalThis.location?.host || 'localhost:8100';

export const stage: Stage = {
  production: false,
  // As "production" the app checks cards, and hides what is for its makers.
  environmentName: globalThis.localStorage?.getItem('pretend-environment') ?? 'local',
  apiKey: 'local-key-that-opens-only-the-sandbox-00',
  scheme: 'http',
  baseUrl: host,
  basePath: '/app',
  apiHeaders: {},
  isLocalHost: true,
  sendBirdAppId: '00000000-0000-4000-8000-000000000000',
  channel: 'Local',
  spreedlyKey: 'local',
  cardEntryScript: '/app/card-entry/express-checkout.js',
  recaptchaKey: 'local',
  requireRecaptchaForSignup: false,
  servicePath: '/service',
  welcomeVideo: { stream: '/app/videos/welcome/stream.m3u8', poster: '/app/videos/welcome/poster.jpg' },
  photoCheckAddress: `http://${host}/app/photo-checks`,
  serviceRequestSurvey: 'https://survey.example/service-request',
  segment: { writeKey: 'local', cdnDomain: `${host}/analytics/cdn`, apiDomain: `${host}/analytics` },
  datadogConfig: undefined,
};
