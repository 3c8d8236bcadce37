import { Service } from '@angular/core';

export enum AnalyticsServicesNameEnum {
  FIREBASE_ANALYTICS_SERVICE = 'firebase_analytics_service',
  SEGMENT_SERVICE = 'segment_service',
}

export type EventProperties = Record<string, unknown>;

export interface ClickProperties extends EventProperties {
  object_type: string;
  object_target: string;
}

@Service()
export class AnalyticsService {
  clicked(_properties: ClickProperties, _target?: AnalyticsServicesNameEnum): void {}

  track(_event: string, _properties: EventProperties = {}, _target?: AnalyticsServicesNameEnum): void {}

  page(_name: string, _properties: EventProperties = {}, _target?: AnalyticsServicesNameEnum): void {}
}
