import { Component, inject } from '@angular/core';
import { Validators } from '@angular/forms';
import { ActivatedRoute } from '@angular/router';
import type { Suburb } from '@shared/auto-complete/auto-complete.service';
import { InputComponent } from '@shared/input/input.component';
import { SuburbSelectorModalInputComponent } from '@shared/auto-complete/suburb-selector-modal-input.component';
import { StepFrame } from '@shared/step-frame/step-frame';
import { RegisterBasePage } from '../register-base.page';

@Component({
  selector: 'app-location',
  imports: [InputComponent, StepFrame, SuburbSelectorModalInputComponent],
  template: `
    @let postcode = form.controls.postcode;
    <app-step-frame title="Sign up" start="/login" nextLabel="Continue" (next)="continue()">
      <zelvo-input label="Where are you located?" size="large" [hasError]="postcode.showError()">
        <app-suburb-selector-modal-input
          title="Sign Up"
          [originalForm]="true"
          [isRequired]="postcode.showError()"
          [suburb]="form.value.suburb?.address"
          (updated)="suburbChanged($event)"
        />
        <p class="warn">Please select a suburb</p>
      </zelvo-input>
    </app-step-frame>
  `,
})
export class LocationComponent extends RegisterBasePage {
  readonly form = this.fb.group({
    suburb: [this.account.suburb, Validators.required],
    postcode: [this.account.postcode, Validators.required],
    address_line_2: [this.account.address_line_2, Validators.required],
  });

  constructor() {
    super('location', inject(ActivatedRoute).snapshot.params['type']);
  }

  protected suburbChanged(record: Suburb): void {
    this.form.setValue({ suburb: record, postcode: record.postcode, address_line_2: record.suburb });
  }
}
