/*
 * Checks that a refusal from the back end shows in the group, displaces the host's own warning,
 * and goes once the value changes.
 */
import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { FormControl, FormGroup, ReactiveFormsModule } from '@angular/forms';
import { showFieldRefusals } from '@core/api/field-refusals';
import { expect, it } from 'vitest';
import { FieldGroupComponent } from './field-group.component';

@Component({
  imports: [FieldGroupComponent, ReactiveFormsModule],
  template: `
    <app-field-group [formGroup]="form">
      <input formControlName="bsb" />
      <input formControlName="name" />
      @if (form.controls.bsb.showError()) {
        <p class="warn">Six digits</p>
      }
    </app-field-group>
  `,
})
class HostComponent {
  /**
   * Neither control has a validator, so the only error in this test is the one that
   * `showFieldRefusals` brings.
   */
  readonly form = new FormGroup({ bsb: new FormControl('062000'), name: new FormControl('Ana') });
}

it('says what the back end has against a field, in place of the screen, until the value changes', async () => {
  const fixture = TestBed.createComponent(HostComponent);
  const { form } = fixture.componentInstance;
  const shown = async () => {
    await fixture.whenStable();
    return [...fixture.nativeElement.querySelectorAll('.warn')].map(({ textContent }) => textContent);
  };
  expect(await shown()).toEqual([]);
  showFieldRefusals({ errors: [{ title: 'bsb', detail: ['No bank has this BSB'] }] }, form);
  // The host's condition for 'Six digits' now holds too, but the group projects warnings only
  // while it has no refusal, so just one text is found.
  expect(await shown()).toEqual(['No bank has this BSB']);
  form.controls.bsb.setValue('062001');
  expect(await shown()).toEqual([]);
});
