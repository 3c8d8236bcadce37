import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { FormControl, FormGroup, ReactiveFormsModule, type ValidatorFn, Validators } from '@angular/forms';
import { afterEach, describe, expect, it, vi } from 'vitest';
import { WhitespaceRequiredDirective } from './whitespace-required.directive';

afterEach(() => vi.useRealTimers());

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
  imports: [ReactiveFormsModule, WhitespaceRequiredDirective],
  template: '<input [formControl]="control" />',
})
class FieldComponent {
  control = new FormControl<string | number>('', [Validators.required, Validators.maxLength(5)]);
}

const ways = [
  ['a key press', new KeyboardEvent('keydown')],
  ['a paste', new InputEvent('input')],
] as const;

describe.each(ways)('after %s', (_, event) => {
  it.each([
    ['   ', true, 'required'],
    [' a', true, undefined],
    [0, true, undefined],
    ['      ', true, 'required'],
    ['   ', false, undefined],
  ])('%j in a field that is required (%s) has the error %s', (value, isRequired, error) => {
    vi.useFakeTimers();
    const fixture = TestBed.createComponent(FieldComponent);
    const { control } = fixture.componentInstance;
    if (!isRequired) control.clearValidators();
    fixture.detectChanges();
    control.setValue(value);
    expect(control.errors?.['required']).toBeUndefined();
    fixture.nativeElement.querySelector('input').dispatchEvent(event);
    vi.advanceTimersByTime(10);
    expect(Object.keys(control.errors ?? {})).toEqual(error ? [error] : []);
  });
});
