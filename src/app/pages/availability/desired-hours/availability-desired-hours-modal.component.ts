import { Component, inject, input, type OnInit } from '@angular/core';
import { FormBuilder, FormControl, ReactiveFormsModule, Validators } from '@angular/forms';
import { AvailabilityService } from '@domains/availability/availability.service';
import { OverlaysService } from '@core/overlays/overlays.service';
import { injectCloseOwnModal } from '@core/overlays/own-modal';
import { actionFailed } from '@core/overlays/texts';
import { ButtonComponent } from '@shared/button/button.component';
import { InputComponent } from '@shared/input/input.component';
import { NumericInputComponent } from '@shared/numeric-input/numeric-input.component';
import { injectSubmitStep } from '@shared/step-frame/submit-step';
import { DialogFrameComponent } from '@shared/dialog-frame/dialog-frame.component';

const hoursOfAWeek = 168;

/** How much a worker would like to work. Closes with true when the goal was saved. */
@Component({
  selector: 'app-availability-desired-hours-modal',
  imports: [DialogFrameComponent, ButtonComponent, InputComponent, NumericInputComponent, ReactiveFormsModule],
  templateUrl: './availability-desired-hours-modal.component.html',
})
export class AvailabilityDesiredHoursModalComponent implements OnInit {
  private readonly availabilityService = inject(AvailabilityService);
  private readonly overlays = inject(OverlaysService);
  readonly closeModal = injectCloseOwnModal<true>();
  private readonly submitStep = injectSubmitStep();

  readonly desiredHours = input<number | null>();
  protected readonly availabilityDesiredHours = inject(FormBuilder).group({
    hours: new FormControl<number | null>(null, [
      Validators.required,
      Validators.min(0),
      Validators.max(hoursOfAWeek),
      Validators.pattern(/^\d+$/),
    ]),
  });

  ngOnInit(): void {
    this.availabilityDesiredHours.reset({ hours: this.desiredHours() });
  }

  protected updateAvailabilityDesiredHours(): Promise<void> {
    const form = this.availabilityDesiredHours;
    form.markAllAsTouched();
    return this.submitStep({
      check: () => form.valid,
      save: () => this.availabilityService.updateWorkersAvailability({ desiredHours: Number(form.value.hours) }),
      then: () => this.closeModal(true),
      refused: failure => this.overlays.tellFailure(failure, actionFailed),
    });
  }
}
