import { inject, Service } from '@angular/core';
import { ApiService, describeFailure, type Flat } from '@core/api';
import {
  clientDashboardDocument,
  clientDashboardHeroDocument,
  type ClientDashboardHeroQuery,
  type ClientDashboardQuery,
  workerDashboardDocument,
  type WorkerDashboardQuery,
} from './dashboard.generated';

export type WorkerDashboard = NonNullable<WorkerDashboardQuery['workerDashboard']>;
export type ClientDashboard = NonNullable<ClientDashboardQuery['clientDashboard']>;
/** What a template reads: sections that only one kind of person has are absent on the other's. */
export type Dashboard = Flat<WorkerDashboard | ClientDashboard>;
export type ClientHero = NonNullable<ClientDashboardHeroQuery['clientDashboard']>['heroImage'];

/** The Home tab's cards, as the back end lays them out for the signed-in person. Nothing is kept here. */
@Service()
export class DashboardService {
  private readonly api = inject(ApiService);

  async getCarerDashboard(): Promise<WorkerDashboard | null> {
    try {
      return (await this.api.gqlQuery(workerDashboardDocument, {})).workerDashboard;
    } catch (failure) {
      console.error('dashboard', describeFailure(failure));
      throw failure;
    }
  }

  async getConsumerDashboard(): Promise<ClientDashboard | null> {
    return (await this.api.gqlQuery(clientDashboardDocument, {})).clientDashboard;
  }

  async getConsumerDashboardHeroImageDetails(): Promise<ClientHero | undefined> {
    return (await this.api.gqlQuery(clientDashboardHeroDocument, {})).clientDashboard?.heroImage;
  }
}
