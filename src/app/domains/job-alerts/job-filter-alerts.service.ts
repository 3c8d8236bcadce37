import { inject, Service } from '@angular/core';
import { BehaviorSubject } from 'rxjs';
import { describeFailure } from '@core/api';
import { DataProvider } from '@core/rest/data-provider';
import { ResourceState } from '@core/rest/resource-state';
import { ServicesProvider } from '@core/rest/services-provider';
import { forgetAtSignOut } from '@core/session';
import { Latest } from '@core/util/latest';

/** A search in words. What it leaves open is absent. */
export interface JobFilterPreview {
  location: string;
  gender?: string;
  services?: string;
  age?: string;
  hours?: string;
  days?: string;
}

/** A search of which the worker hears by e-mail when a new job fits. */
export interface JobFilterAlert extends JobFilterPreview {
  id: string;
  filter_key: string;
  applied_filters_count: number;
}

/** A job search, as the back end takes it. */
export interface JobSearchFilter {
  filter?: unknown;
  status?: unknown;
  search_jobs: object;
}

export interface JobFilterKey {
  filter_key: string;
  display_hash: JobFilterPreview;
  job_alert_available: boolean;
}

/** The worker's job alerts. */
@Service()
export class JobFilterAlertsService extends ResourceState {
  private readonly dataProvider = inject(DataProvider);
  private readonly servicesProvider = inject(ServicesProvider);
  private readonly latest = new Latest();

  readonly listSub = new BehaviorSubject<JobFilterAlert[]>([]);

  constructor() {
    super({ resource: 'job_notification_filters', acctScoped: true });
    forgetAtSignOut(() => this.listSub.next([]));
  }

  list(): JobFilterAlert[] {
    return this.listSub.value;
  }

  async refresh(): Promise<void> {
    this.retrieveStarted();
    try {
      const items = await this.latest.ask(() => this.dataProvider.list<JobFilterAlert>(this));
      if (items) this.listSub.next(items);
    } catch (failure) {
      console.error('The job alerts could not be read:', describeFailure(failure));
    } finally {
      this.retrieveStopped();
    }
  }

  async create(filter: JobSearchFilter): Promise<JobFilterAlert> {
    const alert = await this.dataProvider.create<JobFilterAlert>(this, filter);
    void this.refresh();
    return alert;
  }

  async destroy(alert: JobFilterAlert): Promise<void> {
    await this.dataProvider.destroy(this, alert);
    void this.refresh();
  }

  getById(id: string): Promise<JobFilterAlert> {
    return this.dataProvider.read(this, id);
  }

  /** Tells one search from another, and whether it can become an alert. */
  getFilterKey(filter: JobSearchFilter): Promise<JobFilterKey> {
    return this.servicesProvider.jobFilters.filterKey(this, filter);
  }
}
