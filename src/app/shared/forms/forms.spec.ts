import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { FormControl, FormGroup, FormsModule, ReactiveFormsModule, type ValidatorFn, Validators } from '@angular/forms';
import { expect, it } from 'vitest';

it('knows which controls are required', () => {
  const isRequired = (...validators: ValidatorFn[]) => new FormControl('', validators).isRequiredField();
  expect(isRequired(Validators.required, Validators.pattern(/a/))).toBe(true);
  expect(isRequired(Validators.maxLength(3))).toBe(false);
  expect(new FormGroup({}).isRequiredField()).toBe(false);
});

@Component({
  imports: [ReactiveFormsModule],
  template: '{{ control.showError() ? control.errors?.["required"] : "" }}',
})
class ErrorComponent {
  readonly control = new FormControl('', Validators.required);
}

it('shows an error once the person has been there, and templates follow without being told', async () => {
  const fixture = TestBed.createComponent(ErrorComponent);
  await fixture.whenStable();
  expect(fixture.nativeElement.textContent).toBe('');
  fixture.componentInstance.control.markAsTouched();
  await fixture.whenStable();
  expect(fixture.nativeElement.textContent).toBe('true');
  fixture.componentInstance.control.setValue('a');
  await fixture.whenStable();
  expect(fixture.nativeElement.textContent).toBe('');
});

@Component({
  imports: [FormsModule],
  template: '<input name="title" required [ngModel]="title" />',
})
class TitleComponent {
  title = '  ';
}

it('takes a required text of blanks for an empty one, however it got there', async () => {
  const text = new FormControl<string | number>('', [Validators.required, Validators.minLength(5)]);
  const errorsOf = (value: string | number) => {
    text.setValue(value);
    return Object.keys(text.errors ?? {});
  };
  expect(['   ', ' \n ', ' a', 0].map(errorsOf)).toEqual([['required'], ['required'], ['minlength'], []]);
  text.setValidators(Validators.maxLength(5));
  expect(errorsOf('   ')).toEqual([]);

  const fixture = TestBed.createComponent(TitleComponent);
  await fixture.whenStable();
  expect(fixture.nativeElement.querySelector('input').matches('.ng-invalid')).toBe(true);
});

it('takes a form for changed only while it says something else than at its opening', () => {
  const form = new FormGroup({ hours: new FormControl(4), notes: new FormControl('') });
  const type = (value: number) => {
    form.controls.hours.markAsDirty();
    form.controls.hours.setValue(value);
    return form.dirty;
  };
  expect([form.dirty, type(5), type(4), type(6)]).toEqual([false, true, false, true]);
  form.markAsPristine();
  expect([form.dirty, type(6), type(4)]).toEqual([false, false, true]);
});
