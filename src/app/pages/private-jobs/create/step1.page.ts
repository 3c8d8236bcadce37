import { Component, computed, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { FormControl, FormGroup, ReactiveFormsModule } from '@angular/forms';
import { JobTextComponent } from '@components/jobs/job-text.component';
import { AccountService } from '@core/account/account.service';
import { InputComponent } from '@shared/input/input.component';
import { RadioGroupComponent } from '@shared/radio-group/radio-group.component';
import { StepFrame } from '@shared/step-frame/step-frame';
import { PrivateJobStepPage } from './private-job-step.page';

/** Who receives the support. */
@Component({
  selector: 'app-step1',
  imports: [InputComponent, JobTextComponent, RadioGroupComponent, ReactiveFormsModule, StepFrame],
  template: `
    <app-step-frame isTitleHidden title="Share a job privately" start="/search" nextLabel="Done" (next)="continue()">
      @if (people().length > 1) {
        <zelvo-input noBorder label="Who is seeking support?" size="large">
          <zv-radio-group size="medium" [formControl]="form.controls.participant" [options]="people()" />
        </zelvo-input>
      }
      @if (privateJob.job().participant; as person) {
        @let isClient = privateJob.isClientTheSelectedParticipant();
        <app-job-text
          size="large"
          [control]="form.controls.consumer_description"
          [label]="'Tell us about ' + (isClient ? 'yourself' : person.firstName)"
          [placeholder]="isClient ? 'I am...' : person.firstName + ' is...'"
        >
          <p class="description">
            Add info about {{ isClient ? 'your' : 'their' }} <b>personality</b>, <b>interests</b> or
            <b>medical information</b>. It gives workers an idea of what to expect and helps you find a good fit.
          </p>
        </app-job-text>
      }
    </app-step-frame>
  `,
})
export class PrivateJobStep1Page extends PrivateJobStepPage {
  private readonly accountService = inject(AccountService);

  protected readonly form = new FormGroup({
    participant: new FormControl<string | null>(null),
    consumer_description: new FormControl('', { nonNullable: true }),
  });
  private readonly participants = computed(() => this.accountService.user?.participants ?? []);
  protected readonly people = computed(() =>
    this.participants().map(({ id, fullName }) => ({ id, name: fullName ?? '' })),
  );

  constructor() {
    super();
    this.form.controls.participant.valueChanges.pipe(takeUntilDestroyed()).subscribe(id => this.takeParticipant(id));
  }

  ionViewWillEnter(): void {
    const { consumerDescription, participant } = this.privateJob.job();
    this.form.setValue({ consumer_description: consumerDescription ?? '', participant: participant?.id ?? null });
  }

  protected save(): void {
    this.privateJob.change({ consumerDescription: this.form.getRawValue().consumer_description });
  }

  private takeParticipant(chosen: string | null): void {
    const person = this.participants().find(({ id }) => id === chosen);
    if (!person) return;
    const { id, firstName, age, gender, fullName } = person;
    this.privateJob.change({ participant: { id, firstName, age, gender, fullName } });
  }
}
