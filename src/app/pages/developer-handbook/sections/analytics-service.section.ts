import { Component } from '@angular/core';

const folder = `core/services/analytics
├ analytics.service.ts
│   use this one for tracking
├ firebase-analytics.service.ts
│   not for direct use
└ segment.service.ts
    not for direct use`;

/** The same calls for each choice of the services that hear of them. */
const examplesOf = (method: string, name: string) => {
  const call = (...rest: string[]) => {
    const [first, ...others] = [`'${name}'`, ...rest];
    return others.length
      ? `analyticsService.${method}(\n  ${[first, ...others].join(',\n  ')},\n);`
      : `analyticsService.${method}(${first});`;
  };
  const custom = "{ myProperty: 'value' }";
  const callOnly = (service: string) =>
    [custom, '{}'].map(properties => call(properties, `AnalyticsServicesNameEnum\n  .${service}`));
  return [
    { caption: 'Only call Firebase Analytics Service', calls: callOnly('FIREBASE_ANALYTICS_SERVICE') },
    { caption: 'Only call Segment Service', calls: callOnly('SEGMENT_SERVICE') },
    { caption: 'Call both services', calls: [call(custom), call()] },
  ];
};

@Component({
  selector: 'app-analytics-service-section',
  template: `
    <pre><code>{{ folder }}</code></pre>
    <p>
      The Analytics Service gathers the analytics services: Firebase Analytics and Segment. The Firebase Analytics
      Service posts the marketing team's events from the app to Firebase Analytics. The Segment Service posts events to
      Segment, through a POST request to the back end.
    </p>
    @for (method of methods; track method.title) {
      <h3>{{ method.title }}</h3>
      <h4>Parameters</h4>
      <ul>
        <li>
          <code>{{ method.first }}</code> (required): the name of the Segment event
        </li>
        <li><code>properties</code> (optional): custom properties, sent along with the default ones</li>
        <li>
          <code>serviceName</code> (optional): the service to call. Without it every analytics service is called: at
          present the Firebase Analytics Service and the Segment Service
        </li>
      </ul>
      @if (method.note) {
        <p>{{ method.note }}</p>
      }
      <h3>Example usage with or without custom {{ method.properties }}</h3>
      @for (example of method.examples; track example.caption) {
        <h4>{{ example.caption }}</h4>
        @for (call of example.calls; track call) {
          <pre><code>{{ call }}</code></pre>
        }
      }
    }
  `,
})
export default class AnalyticsServiceSection {
  protected readonly folder = folder;
  protected readonly methods = [
    {
      title: 'Track Method',
      first: 'event',
      properties: 'eventProperties',
      examples: examplesOf('track', 'Button Clicked'),
    },
    {
      title: 'Page Method',
      first: 'target',
      note: 'The Analytics Service includes the "page" method, too.',
      properties: 'properties',
      examples: examplesOf('page', 'Home'),
    },
  ];
}
