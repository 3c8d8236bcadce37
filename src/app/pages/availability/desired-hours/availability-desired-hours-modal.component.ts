import { Component, inject, input, type OnInit } from '@angular/core';
import { FormBuilder, FormControl, ReactiveFormsModule, Validators } from '@angular/forms';
import { AvailabilityService } from '@domains/availability/availability.service';
import { OverlaysService } from '@core/overlays/overlays.service';
import { injectCloseOwnModal } from '@core/overlays/own-modal';
import { actionFailed } from '@core/overlays/texts';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { ButtonComponent } from '@shared/button/button.component';
import { InputComponent } from '@shared/input/input.component';
import { ModalBackComponent } from '@shared/modal-back/modal-back.component';
import { NumericInputComponent } from '@shared/numeric-input/numeric-input.component';
import { injectSubmitStep } from '@shared/step-frame/submit-step';

const hoursOfAWeek = 168;

/** How much a worker would like to work. Closes with true when the goal was saved. */
@Component({
  selector: 'app-availability-desired-hours-modal',
  imports: [
    ButtonComponent,
    InputComponent,
    IonButtons,
    IonContent,
    IonFooter,
    IonHeader,
    IonTitle,
    IonToolbar,
    ModalBackComponent,
    NumericInputComponent,
    ReactiveFormsModule,
  ],
  templateUrl: './availability-desired-hours-modal.component.html',
})
export class AvailabilityDesiredHoursModalComponent implements OnInit {
  private readonly availabilityService = inject(AvailabilityService);
  private readonly overlays = inject(OverlaysService);
  private readonly closeModal = injectCloseOwnModal();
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
