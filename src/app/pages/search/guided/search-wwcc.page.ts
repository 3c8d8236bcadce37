import { Component, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ReactiveFormsModule } from '@angular/forms';
import { AppConfig } from '@core/config/app-config';
import { UtilityService } from '@core/overlays/utility.service';
import { ButtonComponent } from '@shared/button/button.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { RadioGroupComponent } from '@shared/radio-group/radio-group.component';
import { StepFrame } from '@shared/step-frame/step-frame';
import { GuidedFlowFooterComponent } from './guided-flow-footer.component';
import { GuidedSearchPage } from './guided-search.page';
import { SkipToResultsComponent } from './skip-to-results.component';

/** Whether the worker has to be checked for work with children. */
@Component({
  selector: 'app-search-wwcc',
  imports: [
    ButtonComponent,
    GuidedFlowFooterComponent,
    HeadingComponent,
    RadioGroupComponent,
    ReactiveFormsModule,
    SkipToResultsComponent,
    StepFrame,
  ],
  template: `
    <app-step-frame title="Search workers" start="/search/triage" step="Step 1 of 3">
      <app-skip-to-results slot="end" (skip)="skip()" />
      <div class="ion-padding-horizontal ion-padding-bottom">
        <zelvo-heading heading="h2" class="first" id="wwcc-question">Will the worker support a child?</zelvo-heading>
        <p>Only workers who have a Working With Children Check (WWCC) can support children.</p>
        <zv-radio-group
          role="group"
          aria-labelledby="wwcc-question"
          size="medium"
          [formControl]="check"
          [options]="options"
        />
        <zelvo-button category="link" icon="zv-info-line" (onClick)="learnMore()">Learn more about WWCC</zelvo-button>
      </div>
    </app-step-frame>
    <app-guided-flow-footer [matchCount]="totalMatches()" (next)="next()" />
  `,
})
export class SearchWWCCPage extends GuidedSearchPage {
  private readonly utilityService = inject(UtilityService);

  protected readonly options = [
    { id: 'true', name: 'Yes' },
    { id: 'false', name: 'No' },
  ];
  protected readonly check = this.fb.nonNullable.control('true');

  constructor() {
    super();
    this.answer({ reviewChildrenCheckVerified: ['true'] });
    this.check.valueChanges.pipe(takeUntilDestroyed()).subscribe(check => {
      this.answer({ reviewChildrenCheckVerified: [check] });
      this.search();
    });
  }

  ionViewDidEnter(): void {
    this.search();
  }

  protected next(): void {
    void this.navController.navigateForward('/search/careType');
  }

  protected learnMore(): void {
    void this.utilityService.openExternalLink(`${AppConfig.links.website}/help_centre/wwcc-explained/`);
  }

  protected override resetAnswer(): void {
    this.answer({ reviewChildrenCheckVerified: [] });
  }

  private search(): void {
    void this.count({ tellsFailure: true });
  }
}
