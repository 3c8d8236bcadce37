import { Component, inject, input, type OnInit, signal } from '@angular/core';
import { FormBuilder, ReactiveFormsModule, Validators } from '@angular/forms';
import type { Closing } from '@domains/jobs/close-job.service';
import { JobsService } from '@domains/jobs/jobs.service';
import { BasePage } from '@core/overlays/base-page';
import { actionFailed } from '@core/overlays/texts';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { ButtonComponent } from '@shared/button/button.component';
import { InputComponent } from '@shared/input/input.component';
import { ModalBackComponent } from '@shared/modal-back/modal-back.component';
import { RadioGroupComponent, type RadioOption } from '@shared/radio-group/radio-group.component';

const texts: Record<Closing, { heading: string; button: string; kind: string }> = {
  filled: { heading: 'How did you fill it?', button: 'Mark filled', kind: 'fulfilled' },
  cancelled: { heading: 'Why are you cancelling it?', button: 'Cancel job', kind: 'cancelled' },
};

/** Asks a client why a job ends. Closes with the name of the reason, or with nothing. */
@Component({
  selector: 'app-fulfill-cancel-reasons-modal',
  imports: [
    ButtonComponent,
    InputComponent,
    IonButtons,
    IonContent,
    IonFooter,
    IonHeader,
    IonToolbar,
    ModalBackComponent,
    RadioGroupComponent,
    ReactiveFormsModule,
  ],
  template: `
    <ion-header>
      <ion-toolbar>
        <ion-buttons slot="start"><app-modal-back /></ion-buttons>
      </ion-toolbar>
    </ion-header>
    <ion-content class="ion-padding">
      @if (reasons(); as options) {
        <form novalidate [formGroup]="form" (ngSubmit)="dismiss()">
          <zelvo-input noBorder size="large" [label]="texts[action()].heading">
            <zv-radio-group formControlName="selectedReason" size="medium" [options]="options" />
            <p class="warn">Please select an answer</p>
          </zelvo-input>
        </form>
      }
    </ion-content>
    <ion-footer>
      <ion-toolbar>
        <div class="buttons">
          <zelvo-button expand="block" size="large" [disabled]="!reasons()" (onClick)="dismiss()">{{
            texts[action()].button
          }}</zelvo-button>
        </div>
      </ion-toolbar>
    </ion-footer>
  `,
  styles: `
    :host {
      display: contents;
    }
    zelvo-input {
      --zv-input-padding-start: 0;
      --zv-input-padding-end: 0;
    }
  `,
})
export class FulfillCancelReasonsModal extends BasePage implements OnInit {
  private readonly jobsService = inject(JobsService);

  readonly action = input.required<Closing>();

  protected readonly texts = texts;
  protected readonly form = inject(FormBuilder).group({ selectedReason: ['', Validators.required] });
  protected readonly reasons = signal<RadioOption[] | undefined>(undefined);

  constructor() {
    super('FulfillCancelReasonsModal');
  }

  async ngOnInit(): Promise<void> {
    try {
      const reasons = await this.jobsService.getFulfillCancelReasons(texts[this.action()].kind);
      this.reasons.set(reasons.map(({ name: id, description: name }) => ({ id, name })));
    } catch (failure) {
      await this.closeModal();
      await this.overlays.tellFailure(failure, actionFailed);
    }
  }

  protected dismiss(): void {
    if (this.form.valid) void this.closeModal(this.form.value.selectedReason);
    else this.form.markAllAsTouched();
  }
}
