import { Service } from '@angular/core';

@Service()
export class FirebaseAnalyticsService {
  logPageEvent(_title: string): void {}

  logScreenEvent(_screenName: string): void {}
}
