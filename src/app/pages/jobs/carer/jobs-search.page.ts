import { Component, input, type OnInit, signal } from '@angular/core';
import { FormsModule } from '@angular/forms';
import {
  getGenderOptions,
  getParticipantAgeOptions,
  getWeekdayOptions,
  getWeeklyHourOptions,
} from '@core/options/option-lists';
import { injectCloseOwnModal } from '@core/overlays/own-modal';
import { IonCheckbox } from '@ionic/angular/ion-checkbox';
import { ButtonComponent } from '@shared/button/button.component';
import { CheckboxGroupComponent } from '@shared/checkbox-group/checkbox-group.component';
import { RadioGroupComponent } from '@shared/radio-group/radio-group.component';
import type { ServiceDefinition } from '@shared/worker-services/service-definitions';
import { WorkerServicesComponent } from '@shared/worker-services/worker-services.component';
import { defaultFilters, type JobFilterSet, type JobSearchCriteria } from './job-filter-set';
import { DialogFrameComponent } from '@shared/dialog-frame/dialog-frame.component';

/** Narrows a worker's job search. Closes with the new criteria, or with nothing. */
@Component({
  selector: 'app-jobs-search',
  imports: [
    DialogFrameComponent,
    ButtonComponent,
    CheckboxGroupComponent,
    FormsModule,
    IonCheckbox,
    RadioGroupComponent,
    WorkerServicesComponent,
  ],
  templateUrl: './jobs-search.page.html',
  styleUrl: './jobs-search.page.scss',
})
export class JobsSearchPage implements OnInit {
  readonly closeModal = injectCloseOwnModal<JobSearchCriteria>();

  readonly currentFilters = input<JobFilterSet>();
  readonly defaultFilters = input(defaultFilters());
  readonly servicesList = input<ServiceDefinition[]>([]);

  protected readonly genders = getGenderOptions();
  protected readonly ages = getParticipantAgeOptions();
  protected readonly days = getWeekdayOptions();
  protected readonly hours = getWeeklyHourOptions();
  /** A copy: nothing chosen here counts before "Search". */
  protected readonly search = signal(defaultFilters().search_jobs);

  ngOnInit(): void {
    this.search.set(structuredClone((this.currentFilters() ?? this.defaultFilters()).search_jobs));
  }

  protected choose(changes: Partial<JobSearchCriteria>): void {
    this.search.update(search => ({ ...search, ...changes }));
  }

  /** The place stays. */
  protected clearFilters(): void {
    const { suburb, post_code_geo_id } = this.search();
    this.search.set({ ...structuredClone(this.defaultFilters().search_jobs), suburb, post_code_geo_id });
  }

  protected find(): void {
    void this.closeModal(this.search());
  }
}
