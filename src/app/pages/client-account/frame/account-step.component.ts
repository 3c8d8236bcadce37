import { Component, computed, inject, input, ViewEncapsulation } from '@angular/core';
import { OverlaysService } from '@core/overlays/overlays.service';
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
  hasTyped: boolean;
  isLostOnBack(): boolean;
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
      [back]="toStart"
      [refresh]="page.refresh"
      [nextLabel]="nextLabel()"
      [isNextDisabled]="isNextDisabled()"
      [previousThrottleTime]="1000"
      (previous)="back()"
      (next)="page.next()"
    >
      <div class="account-column" [class.waiting]="!page.isLoaded()">
        @if (picture()) {
          <img alt="" [src]="'assets/img/zelvo/' + picture() + '.svg'" />
        }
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
  host: { '(input)': 'noteTyping($event)' },
})
export class AccountStepComponent {
  private readonly overlays = inject(OverlaysService);

  readonly page = input.required<Page>();
  readonly heading = input('');
  readonly picture = input('');
  /** Whom the page is about, where that isn't plain. */
  readonly person = input<ShownPerson>();
  readonly nextLabel = input('Next');
  readonly isNextDisabled = input(false);

  /** The page may not be among the steps yet when its address was opened directly. */
  protected readonly place = computed(() => this.page().steps.place(this.page().step) || 1);

  protected readonly toStart = async (): Promise<void> => {
    if (!this.page().hasTyped || (await this.overlays.askToDiscard())) await this.page().toStart();
  };

  protected async back(): Promise<void> {
    if (!this.page().isLostOnBack() || (await this.overlays.askToDiscard())) await this.page().back();
  }

  /** A document is stored as soon as it is chosen. */
  protected noteTyping({ target }: Event): void {
    if (!(target as HTMLElement).matches('[type=file]')) this.page().hasTyped = true;
  }
}
