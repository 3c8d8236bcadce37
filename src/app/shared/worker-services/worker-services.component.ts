import { Component, computed, input, type OnChanges, output, untracked } from '@angular/core';
import { choose } from '../forms/choose';
import { getFlexServiceDefinitions, getRegularServiceDefinitions, type ServiceDefinition } from './service-definitions';
import { WorkerServiceComponent } from './worker-service.component';

/** Support services to choose from. The list of chosen ids belongs to the screen and is changed in place. */
@Component({
  selector: 'app-worker-services',
  imports: [WorkerServiceComponent],
  template: `
    @for (service of offered(); track service) {
      <app-worker-service [service]="service" (updatedWorkerService)="update($event)" />
    }
  `,
  styles: `
    :host {
      display: grid;
      gap: 0.5rem;
    }
  `,
})
export class WorkerServicesComponent implements OnChanges {
  /** By default the app's own, those for Last Minute jobs when `isFlex` is set from the start. */
  readonly services = input<ServiceDefinition[] | null>();
  readonly isFlex = input(false);
  readonly selectedServices = input<string[]>([]);
  readonly updatedWorkerServices = output<string[]>();

  private readonly ownServices = computed(() =>
    untracked(this.isFlex) ? getFlexServiceDefinitions() : getRegularServiceDefinitions(),
  );
  protected readonly offered = computed(() => this.services() ?? this.ownServices());

  ngOnChanges(): void {
    for (const service of this.offered()) service.selected = this.selectedServices().includes(service.id);
  }

  protected update({ id, selected }: ServiceDefinition): void {
    choose(this.selectedServices(), id, !!selected);
    this.updatedWorkerServices.emit(this.selectedServices());
  }
}
