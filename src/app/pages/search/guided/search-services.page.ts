import { Component, inject, signal } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { Latest } from '@core/util/latest';
import type { SupportService } from '@domains/workers/profile-search.service';
import { IonCheckbox } from '@ionic/angular/ion-checkbox';
import { ButtonComponent } from '@shared/button/button.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { StepFrame } from '@shared/step-frame/step-frame';
import { WorkerServicesComponent } from '@shared/worker-services/worker-services.component';
import { careTypes } from './care-types';
import { GuidedFlowFooterComponent } from './guided-flow-footer.component';
import { GuidedSearchPage } from './guided-search.page';
import { SkipToResultsComponent } from './skip-to-results.component';

/** The services of one kind of support. */
@Component({
  selector: 'app-search-services',
  imports: [
    ButtonComponent,
    GuidedFlowFooterComponent,
    HeadingComponent,
    IonCheckbox,
    SkipToResultsComponent,
    StepFrame,
    WorkerServicesComponent,
  ],
  template: `
    <app-step-frame title="Search workers" start="/search/triage" [step]="step">
      <app-skip-to-results slot="end" (skip)="skip()" />
      <div class="ion-padding-horizontal ion-padding-bottom">
        <zelvo-heading heading="h2" class="first">What {{ words }} activities would they support?</zelvo-heading>
        <ion-checkbox
          class="tick-row"
          alignment="start"
          justify="start"
          labelPlacement="end"
          [checked]="showAll()"
          (ionChange)="chooseAll($event.detail.checked)"
          >Show all</ion-checkbox
        >
        <app-worker-services
          [selectedServices]="picks()"
          [services]="services()"
          (updatedWorkerServices)="updateServices($event)"
        />
        @if (hasFailed()) {
          <zelvo-button category="outline" expand="block" (onClick)="toggleShowAll()">Try again</zelvo-button>
        }
      </div>
    </app-step-frame>
    <app-guided-flow-footer [matchCount]="totalMatches()" (next)="goOnAfter(careType)" />
  `,
  styles: `
    ion-checkbox {
      margin-block: 1rem 0.5rem;
      font-weight: 600;
    }
  `,
})
export class SearchServicesPage extends GuidedSearchPage {
  protected readonly careType = inject(ActivatedRoute).snapshot.paramMap.get('careType')!;
  private readonly type = careTypes.find(({ key }) => key === this.careType);
  private readonly lists = new Latest();

  protected readonly words = this.type?.words ?? '';
  protected readonly step = `Step ${this.steps().indexOf(this.careType) + 2 + this.earlierSteps} of ${this.totalPageCount()}`;
  protected readonly services = signal<SupportService[]>([]);
  /** There is nothing to choose from, because nothing came. */
  protected readonly hasFailed = signal(false);
  protected readonly showAll = signal(true);
  /** The list of services writes into it. */
  protected readonly picks = signal<string[]>([]);

  constructor() {
    super();
    void this.toggleShowAll();
  }

  /** Kinds of support share some services: a later page that was left may have taken a pick of this one back. */
  ionViewDidEnter(): void {
    if (this.picks().length) this.applyServices(this.picks());
  }

  /** The box can't be emptied by hand: a service that is picked does that. */
  protected chooseAll(isTicked: boolean): void {
    if (isTicked === this.showAll()) return;
    this.showAll.set(isTicked);
    if (isTicked) void this.toggleShowAll();
  }

  /** All services of this kind will do, so none of them narrows the search. */
  protected async toggleShowAll(): Promise<void> {
    this.picks.set([]);
    this.applyServices([]);
    await this.getServices();
    await this.count({ tellsFailure: !this.hasFailed() });
  }

  protected updateServices(picks: string[]): void {
    this.showAll.set(!picks.length);
    if (!picks.length) return void this.toggleShowAll();
    this.applyServices(picks);
    void this.count({ tellsFailure: true });
  }

  protected override resetAnswer(): void {
    this.applyServices([]);
  }

  private async getServices(): Promise<void> {
    try {
      const services = await this.lists.ask(() => this.profileSearchService.getServicesList(this.type?.category ?? ''));
      if (!services) return;
      this.services.set(services);
      this.hasFailed.set(false);
    } catch (failure) {
      if (this.services().length) return;
      this.hasFailed.set(true);
      this.tell(failure);
    }
  }

  /** What was picked of other kinds of support stays. */
  private applyServices(picks: string[]): void {
    const own = this.services().map(({ id }) => id);
    const { services } = this.profileSearchService.workerSearchAppliedFilters.advanced;
    this.answer({ services: [...services.filter(id => !own.includes(id)), ...picks] });
  }
}
