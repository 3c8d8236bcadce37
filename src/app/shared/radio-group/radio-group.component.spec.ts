import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { FormControl, FormGroup, ReactiveFormsModule } from '@angular/forms';
import { expect, it } from 'vitest';
import { RadioGroupComponent, type RadioOption } from './radio-group.component';

@Component({
  imports: [RadioGroupComponent, ReactiveFormsModule],
  template: `
    <form [formGroup]="form">
      <zv-radio-group
        formControlName="answer"
        valueField="value"
        [options]="options()"
        [originalForm]="originalForm()"
        (ionChange)="heard.push($any($event).detail.value)"
      />
    </form>
  `,
})
class HostComponent {
  readonly form = new FormGroup({ answer: new FormControl<unknown>(null) });
  readonly options = signal<RadioOption[]>([
    { id: 1, name: 'Yes', value: 'yes' },
    { id: 2, name: 'No', value: 'no' },
  ]);
  readonly originalForm = signal(false);
  readonly heard: unknown[] = [];
}

async function show(answer: unknown, { originalForm = false, options }: { originalForm?: boolean; options?: [] } = {}) {
  const fixture = TestBed.createComponent(HostComponent);
  const host = fixture.componentInstance;
  host.originalForm.set(originalForm);
  if (options) host.options.set(options);
  host.form.setValue({ answer });
  await fixture.whenStable();
  const group = (fixture.nativeElement as HTMLElement).querySelector('ion-radio-group')!;
  return {
    heard: host.heard,
    control: host.form.controls.answer,
    group,
    async choose(value: string) {
      group.dispatchEvent(new CustomEvent('ionChange', { bubbles: true, detail: { value } }));
      await fixture.whenStable();
    },
  };
}

it('puts the key of the chosen option into the control, and lets its screen hear of the choice once', async () => {
  const { control, group, choose, heard } = await show('no');
  expect([group.value, control.dirty]).toEqual(['no', false]);
  await choose('yes');
  expect([control.value, control.dirty, control.touched, heard]).toEqual(['yes', true, true, ['yes']]);
});

it('puts the option itself into the control when the screen wants it so', async () => {
  const { control, group, choose } = await show({ value: 'no' }, { originalForm: true });
  expect(group.value).toBe('no');
  await choose('yes');
  expect(control.value).toEqual({ id: 1, name: 'Yes', value: 'yes' });
});

it.each([
  ['that no option has', 'maybe', {}],
  ['whose options come too late', 'yes', { options: [] as [] }],
])('takes away a value %s, and shows no error for it', async (_, answer, settings) => {
  const { control } = await show(answer, settings);
  expect([control.value, control.dirty, control.touched]).toEqual([null, false, false]);
});
