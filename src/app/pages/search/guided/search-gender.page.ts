import { Component, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ReactiveFormsModule } from '@angular/forms';
import { AnalyticsService } from '@core/services/analytics/analytics.service';
import { SearchWorkersAnalyticsEvents } from '@core/services/analytics/search-workers-analytics-events';
import { HeadingComponent } from '@shared/heading/heading.component';
import { RadioGroupComponent } from '@shared/radio-group/radio-group.component';
import { StepFrame } from '@shared/step-frame/step-frame';
import { GuidedFlowFooterComponent } from './guided-flow-footer.component';
import { GuidedSearchPage } from './guided-search.page';

/** The last question: whether the worker should be a man or a woman. */
@Component({
  selector: 'app-search-gender',
  imports: [GuidedFlowFooterComponent, HeadingComponent, RadioGroupComponent, ReactiveFormsModule, StepFrame],
  template: `
    <app-step-frame
      title="Search workers"
      start="/search/triage"
      [step]="'Step ' + totalPageCount() + ' of ' + totalPageCount()"
    >
      <div class="ion-padding-horizontal ion-padding-bottom">
        <zelvo-heading heading="h2" class="first" id="gender-question">Do you prefer a specific gender?</zelvo-heading>
        <zv-radio-group
          role="group"
          aria-labelledby="gender-question"
          size="medium"
          [formControl]="gender"
          [options]="options"
        />
      </div>
    </app-step-frame>
    <app-guided-flow-footer [matchCount]="totalMatches()" (next)="seeResults()" />
  `,
})
export class SearchGenderPage extends GuidedSearchPage {
  private readonly analyticsService = inject(AnalyticsService);

  protected readonly options = [
    { id: 'nopref', name: 'No preference' },
    { id: 'female', name: 'Female' },
    { id: 'male', name: 'Male' },
  ];
  protected readonly gender = this.fb.nonNullable.control('nopref');

  constructor() {
    super();
    this.gender.valueChanges.pipe(takeUntilDestroyed()).subscribe(() => this.search());
  }

  ionViewDidEnter(): void {
    this.search();
  }

  protected seeResults(): void {
    this.analyticsService.clicked({
      object_type: 'Button',
      object_target: SearchWorkersAnalyticsEvents.searchButtonTappedAfterEnteringSearchCriteriaOnMobile,
    });
    this.skip();
  }

  protected override resetAnswer(): void {
    this.answer({ gender: [] });
  }

  private search(): void {
    this.answer({ gender: [this.gender.value] });
    void this.count();
  }
}
