import { Component, computed, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { FormControl, FormGroup, ReactiveFormsModule, Validators } from '@angular/forms';
import {
  getFrequencyOptions,
  getSchedulingOptions,
  getSpecificScheduleOptions,
  getWeeklyHourOptions,
} from '@core/options/option-lists';
import {
  type SuburbChoice,
  SuburbSelectorModalInputComponent,
} from '@shared/auto-complete/suburb-selector-modal-input.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { IonIcon } from '@shared/icons/icon.component';
import { InputComponent } from '@shared/input/input.component';
import { RadioGroupComponent } from '@shared/radio-group/radio-group.component';
import { StepFrame } from '@shared/step-frame/step-frame';
import { TileGroupComponent } from '@shared/tile-group/tile-group.component';
import { preferredDays } from './preferred-days';
import { PrivateJobStepPage } from './private-job-step.page';

const required = (value?: string | null) => new FormControl(value ?? null, Validators.required);

/** When and where the support takes place, and how much of it. */
@Component({
  selector: 'app-step2',
  imports: [
    HeadingComponent,
    InputComponent,
    IonIcon,
    RadioGroupComponent,
    ReactiveFormsModule,
    StepFrame,
    SuburbSelectorModalInputComponent,
    TileGroupComponent,
  ],
  templateUrl: './step2.page.html',
  styles: `
    .step {
      margin: 1.5rem var(--ion-padding) 0;
      color: var(--zv-grey-400);
    }
    zelvo-heading {
      margin-block: 0 1rem;
    }
    app-tile-group + app-tile-group {
      display: block;
      margin-top: 1rem;
    }
  `,
})
export class PrivateJobStep2Page extends PrivateJobStepPage {
  protected readonly job = this.privateJob.job;
  protected readonly frequencies = getFrequencyOptions();
  protected readonly schedulings = getSchedulingOptions();
  protected readonly hours = getWeeklyHourOptions();
  protected readonly week = getSpecificScheduleOptions();

  private readonly atFirst = this.job();
  protected readonly form = new FormGroup({
    job_location: required(this.atFirst.location?.address),
    post_code_geo_id: new FormControl(this.atFirst.location?.postCodeGeoId ?? null),
    frequency: required(this.atFirst.frequency),
    scheduling: required(this.atFirst.scheduling),
    required_hours: required(this.atFirst.hours),
  });
  protected readonly value = toSignal(this.form.valueChanges, { initialValue: this.form.value });
  /** A list of the tiles' own, which they change. */
  protected readonly times = computed(() => [...(this.job().days?.times ?? [])]);
  protected readonly wasTried = signal(false);

  protected suburbChanged({ txt, idx }: SuburbChoice): void {
    this.form.patchValue({ job_location: txt, post_code_geo_id: idx });
  }

  protected takeTimes(): void {
    this.privateJob.change({ days: { details: [], summary: '', ...this.job().days, times: this.times() } });
  }

  protected override isComplete(): boolean {
    this.wasTried.set(true);
    this.form.markAllAsTouched();
    return this.isValid();
  }

  protected override moveOn(): Promise<unknown> {
    return this.navController.navigateForward(['/private-jobs/create/step3'], { queryParamsHandling: 'preserve' });
  }

  protected save(): void {
    if (!this.isValid()) return;
    const { job_location: address, post_code_geo_id: postCodeGeoId, ...answers } = this.form.getRawValue();
    const { frequency, scheduling, required_hours: hours } = answers;
    const band = this.hours.find(({ id }) => id === hours)!.name;
    this.privateJob.change({
      location: { ...this.job().location!, address, postCodeGeoId },
      frequency,
      scheduling,
      hours,
      hoursDescription: `${band} hours${frequency === 'ongoing' ? ' per week' : ''}`,
      days: preferredDays(this.times(), scheduling === 'specific'),
    });
  }

  private isValid(): boolean {
    const { scheduling, post_code_geo_id } = this.form.getRawValue();
    const hasPlace = !!this.job().id || !!post_code_geo_id;
    return this.form.valid && hasPlace && (scheduling === 'flexible' || this.times().length > 0);
  }
}
