import { inject, Service, signal } from '@angular/core';
import type { CarerRecord } from '@components/carer-list/carer-list.component';
import { DataProvider } from '@core/rest/data-provider';
import { ResourceState } from '@core/rest/resource-state';
import { forgetAtSignOut } from '@core/session';
import { Latest } from '@core/util/latest';

/** The REST resource of workers by their names. */
@Service()
export class ProfileSearchByNameService extends ResourceState {
  private readonly dataProvider = inject(DataProvider);
  private readonly latest = new Latest();
  private readonly items = signal<CarerRecord[]>([]);
  readonly list = this.items.asReadonly();

  constructor() {
    super({ namespace: 'profiles', resource: 'search_name', paginated: true });
    forgetAtSignOut(() => {
      this.latest.drop();
      this.items.set([]);
      this.setParams(null);
    });
  }

  async refresh(): Promise<void> {
    this.resetPage();
    await this.read(
      () => this.dataProvider.list<CarerRecord>(this),
      () => [],
    );
    this.showCleanSlate.set(!this.items().length);
  }

  override async nextPage(): Promise<void> {
    this.incrementPage();
    await this.read(() => this.dataProvider.listPost<CarerRecord>(this), this.items);
  }

  private async read(ask: () => Promise<CarerRecord[]>, before: () => CarerRecord[]): Promise<void> {
    this.retrieveStarted();
    const records = await this.latest.ask(ask);
    if (!records) return; // a newer question is on its way
    this.items.set([...before(), ...records]);
    this.retrieveStopped();
  }
}
