import { Component, computed, input, ViewEncapsulation } from '@angular/core';
import type { StepList } from '@shared/step-frame/step-list';
import { type Avatar, UserAvatarGqlComponent } from '@shared/avatars/user-avatar-gql.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { StepFrame } from '@shared/step-frame/step-frame';
import { NotLoadedComponent } from '@shared/not-loaded/not-loaded.component';

export interface ShownPerson {
  name: string;
  avatar?: Avatar | null;
  /** Such as "The person receiving support." */
  role?: string;
}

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
  imports: [HeadingComponent, NotLoadedComponent, StepFrame, UserAvatarGqlComponent],
  template: `
    @let page = this.page();
    <app-step-frame
      previousLabel="Back"
      holdsPhoneBack
      [title]="page.title"
      [progress]="place() + ' of ' + page.steps.total()"
      [back]="page.toStart"
      [refresh]="isPulled() ? page.refresh : undefined"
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
        <ng-content select="[aboveHeading]" />
        @if (person(); as person) {
          <div class="who">
            <user-avatar-gql aria-hidden="true" [avatar]="person.avatar" [name]="person.name" [size]="64" />
            <div>
              <zelvo-heading heading="h2" color="purple-500">{{ heading() }}</zelvo-heading>
              @if (person.role) {
                <p>{{ person.role }}</p>
              }
            </div>
          </div>
        } @else if (heading()) {
          <zelvo-heading heading="h2" color="purple-500">{{ heading() }}</zelvo-heading>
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
  /** Whom the page is about, where that isn't plain. */
  readonly person = input<ShownPerson>();
  readonly nextLabel = input('Next');
  /** Pulled down, the page loads again. */
  readonly isPulled = input(true);
  readonly isNextDisabled = input(false);

  /** The page may not be among the steps yet when its address was opened directly. */
  protected readonly place = computed(() => this.page().steps.place(this.page().step) || 1);
}
