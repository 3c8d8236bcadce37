import { Component, computed, input, ViewEncapsulation } from '@angular/core';
import type { StepList } from '@shared/step-frame/step-list';
import { HeadingComponent } from '@shared/heading/heading.component';
import { StepFrame } from '@shared/step-frame/step-frame';
import { NotLoadedComponent } from '@shared/not-loaded/not-loaded.component';

/** What the frame needs of its page. */
interface Page {
  readonly title: string;
  readonly steps: StepList;
  readonly step: string;
  isFilled(): boolean;
  isLoaded(): boolean;
  hasFailed(): boolean;
  refresh(): Promise<void>;
  toStart(): unknown;
  back(): unknown;
  next(): unknown;
}

/**
 * The frame of every step of a client's account: `<app-account-step [page]="this" heading="Pets">`. The header's and the
 * phone's back button lead to the section's list. Nothing can be typed before the page has loaded for the first time.
 */
@Component({
  selector: 'app-account-step',
  imports: [HeadingComponent, NotLoadedComponent, StepFrame],
  template: `
    @let page = this.page();
    <app-step-frame
      barPlace="header"
      previousLabel="Back"
      holdsPhoneBack
      [title]="page.title"
      [progress]="place() + ' of ' + page.steps.total()"
      [share]="place() / page.steps.total()"
      [back]="page.toStart"
      [refresh]="page.refresh"
      [nextLabel]="nextLabel()"
      [isNextDisabled]="isNextDisabled()"
      [previousThrottleTime]="1000"
      (previous)="page.back()"
      (next)="page.next()"
    >
      <div class="account-column" [class.waiting]="!page.isLoaded()">
        @if (picture()) {
          <img alt="" [src]="'assets/img/zelvo/' + picture() + '.svg'" />
        }
        @if (heading(); as text) {
          <zelvo-heading heading="h2" color="purple-500">{{ text }}</zelvo-heading>
        }
        @if (page.hasFailed()) {
          <app-not-loaded [refresh]="page.refresh" />
        }
        @if (page.isFilled()) {
          <ng-content />
        }
      </div>
    </app-step-frame>
  `,
  styleUrl: './account-column.scss',
  encapsulation: ViewEncapsulation.None,
})
export class AccountStepComponent {
  readonly page = input.required<Page>();
  readonly heading = input('');
  readonly picture = input('');
  readonly nextLabel = input('Next');
  readonly isNextDisabled = input(false);

  /** The page may not be among the steps yet when its address was opened directly. */
  protected readonly place = computed(() => this.page().steps.place(this.page().step) || 1);
}
