import { inject, Injectable } from '@angular/core';
import { DataProvider } from '@core/rest/data-provider';
import { ResourceState } from '@core/rest/resource-state';

export interface BugReport {
  model: string;
  platform: string;
  version: string;
  detail: string;
}

/** What people report about the app. */
@Injectable()
export class BugService extends ResourceState {
  private readonly dataProvider = inject(DataProvider);

  constructor() {
    super({ resource: 'bugs' });
  }

  create(report: BugReport): Promise<BugReport> {
    return this.dataProvider.create(this, report);
  }
}
