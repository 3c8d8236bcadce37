import { Component, computed } from '@angular/core';
import { maskPhoneNumbers } from '@shared/phone-numbers/phone-patterns';
import { TextWithPhoneNumbersComponent } from '@shared/phone-numbers/text-with-phone-numbers.component';
import { AboutJob } from './about-job';

/** What somebody has typed, and the job that it is about. */
@Component({
  selector: 'app-text-card',
  imports: [TextWithPhoneNumbersComponent],
  template: `
    <div class="bubble">
      @if (title(); as title) {
        <button type="button" class="reference" [disabled]="state.isBlocked()" (click)="openJob()">
          Job Ref: {{ title }}
        </button>
      }
      <app-text-with-phone-numbers class="text" [text]="text()" />
    </div>
  `,
  styleUrl: './text-card.component.scss',
})
export class TextCardComponent extends AboutJob {
  protected readonly title = computed(() => {
    const job = this.job();
    return job && this.jobsService.generateTitle(job);
  });
  protected readonly text = computed(() => {
    const { message } = this.message();
    return this.data().contains_phone_number && this.state.areNumbersHidden() ? maskPhoneNumbers(message) : message;
  });
}
