import type { Domain, RestRequest } from '../domain.ts';

/** The analytics client sends one event a request, each kind to a path of its own. */
const keep = ({ world, body }: RestRequest) => {
  world.analytics.push(body);
  return { success: true };
};

export const domain: Domain = {
  routes: {
    'GET /analytics/cdn/v1/projects/:writeKey/settings': ({ params }) => ({
      integrations: { 'Segment.io': { apiKey: params['writeKey'] } },
      metrics: { sampleRate: 0 },
    }),
    'POST /analytics/v1/t': keep,
    'POST /analytics/v1/p': keep,
    'POST /analytics/v1/i': keep,
  },
};
