import { Component, inject, input, output, ViewEncapsulation } from '@angular/core';
import { ConsumerAccountService } from '@domains/client-account/consumer-account.service';
import type { StepList } from '@shared/step-frame/step-list';
import { HeadingComponent } from '@shared/heading/heading.component';
import { IonIcon } from '@shared/icons/icon.component';
import { StepFrame } from '@shared/step-frame/step-frame';
import { NotLoadedComponent } from '@shared/not-loaded/not-loaded.component';

/** What the list needs of its page. */
interface Page {
  isFilled(): boolean;
  hasFailed(): boolean;
  refresh(): Promise<void>;
}

/** The list of a section's steps, on which the section opens. Its content stands above the steps. */
@Component({
  selector: 'app-account-section',
  imports: [HeadingComponent, IonIcon, NotLoadedComponent, StepFrame],
  template: `
    <app-step-frame
      start="/client-account"
      nextLabel="Next"
      [title]="title()"
      [refresh]="page().refresh"
      [previousLabel]="previousLabel()"
      (previous)="previous.emit()"
      (next)="openFirst()"
    >
      @if (page().isFilled()) {
        <div class="account-column">
          <img src="assets/img/zelvo/walking-with-clouds.svg" alt="" />
          <zelvo-heading heading="h2" color="purple-500">{{ heading() || title() }}</zelvo-heading>
          <p>{{ steps().total() + countText() }}</p>
          <ng-content />
          <ol class="account-steps">
            @for (step of steps().shown(); track step.key) {
              <li>
                <button type="button" (click)="open(step.address, $index + 1)">
                  @if (step.isDone) {
                    <ion-icon class="done" name="zv-checkmark-circle-2-fill" role="img" aria-label="completed" />
                  } @else {
                    <span class="mark" aria-hidden="true">{{ $index + 1 }}</span>
                  }
                  <span class="name">{{ step.title }}</span>
                  <ion-icon name="zv-arrow-ios-forward" aria-hidden="true" />
                </button>
              </li>
            }
          </ol>
        </div>
      } @else if (page().hasFailed()) {
        <div class="account-column"><app-not-loaded [refresh]="page().refresh" /></div>
      }
    </app-step-frame>
  `,
  styleUrl: './account-column.scss',
  encapsulation: ViewEncapsulation.None,
})
export class AccountSectionComponent {
  private readonly consumerAccountService = inject(ConsumerAccountService);

  readonly page = input.required<Page>();
  readonly title = input.required<string>();
  /** When it isn't the title. */
  readonly heading = input('');
  readonly steps = input.required<StepList>();
  readonly countText = input(' sections to complete.');
  readonly previousLabel = input<string>();
  readonly previous = output();

  protected openFirst(): void {
    this.open(this.steps().shown()[0]!.address, 1);
  }

  protected open(address: string, currentStep: number): void {
    void this.consumerAccountService.redirectToSpecificPath(address, currentStep);
  }
}
