import { Component, inject, input, type OnInit, signal } from '@angular/core';
import { FormControl, FormGroup, ReactiveFormsModule, Validators } from '@angular/forms';
import type { Closing } from '@domains/jobs/close-job.service';
import { JobsService } from '@domains/jobs/jobs.service';
import type { PostedJobFulfilCancelReasonOptions } from '@core/api/schema.generated';
import { OverlaysService } from '@core/overlays/overlays.service';
import { injectCloseOwnModal } from '@core/overlays/own-modal';
import { actionFailed } from '@core/overlays/texts';
import { ButtonComponent } from '@shared/button/button.component';
import { InputComponent } from '@shared/input/input.component';
import { RadioGroupComponent, type RadioOption } from '@shared/radio-group/radio-group.component';
import { DialogFrameComponent } from '@shared/dialog-frame/dialog-frame.component';

const texts: Record<Closing, { heading: string; button: string; kind: string }> = {
  filled: { heading: 'How did you fill it?', button: 'Mark filled', kind: 'fulfilled' },
  cancelled: { heading: 'Why are you cancelling it?', button: 'Cancel job', kind: 'cancelled' },
};

/** Asks a client why a job ends. Closes with the name of the reason, or with nothing. */
@Component({
  selector: 'app-fulfill-cancel-reasons-modal',
  imports: [DialogFrameComponent, ButtonComponent, InputComponent, RadioGroupComponent, ReactiveFormsModule],
  template: `
    <app-dialog-frame wayOut="back">
      @if (reasons(); as options) {
        <form novalidate [formGroup]="form" (ngSubmit)="dismiss()">
          <zelvo-input noBorder size="large" [label]="texts[action()].heading">
            <zv-radio-group formControlName="selectedReason" size="medium" [options]="options" />
            <p class="warn">Please select an answer</p>
          </zelvo-input>
        </form>
      }
      <div class="buttons">
        <zelvo-button expand="block" size="large" [disabled]="!reasons()" (onClick)="dismiss()">{{
          texts[action()].button
        }}</zelvo-button>
      </div>
    </app-dialog-frame>
  `,
  styles: `
    :host {
      display: contents;
    }
    zelvo-input {
      --zv-input-margin-top: 0.5rem;
      --zv-input-padding-start: 0;
      --zv-input-padding-end: 0;
    }
  `,
})
export class FulfillCancelReasonsModal implements OnInit {
  private readonly jobsService = inject(JobsService);
  private readonly overlays = inject(OverlaysService);
  readonly closeModal = injectCloseOwnModal<PostedJobFulfilCancelReasonOptions>();

  readonly action = input.required<Closing>();

  protected readonly texts = texts;
  private readonly reason = new FormControl<PostedJobFulfilCancelReasonOptions | null>(null, Validators.required);
  protected readonly form = new FormGroup({ selectedReason: this.reason });
  protected readonly reasons = signal<RadioOption[] | undefined>(undefined);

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
    if (this.reason.value) void this.closeModal(this.reason.value);
    else this.form.markAllAsTouched();
  }
}
