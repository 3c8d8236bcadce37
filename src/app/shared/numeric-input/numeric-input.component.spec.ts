import { Component, viewChild } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { FormControl, FormGroup, ReactiveFormsModule } from '@angular/forms';
import { expect, it } from 'vitest';
import { writeQuietly } from '../forms/value-accessor';
import { NumericInputComponent } from './numeric-input.component';

@Component({
  imports: [NumericInputComponent, ReactiveFormsModule],
  template: `
    <form [formGroup]="form">
      <app-numeric-input formControlName="hours" [stepping]="0.5" (ionChange)="heard.push($event.detail.value)" />
    </form>
  `,
})
class HostComponent {
  form = new FormGroup({ hours: new FormControl<number | null>(null) });
  readonly heard: unknown[] = [];
  readonly input = viewChild.required(NumericInputComponent);
}

function create() {
  const fixture = TestBed.createComponent(HostComponent);
  fixture.detectChanges();
  const { form, heard, input } = fixture.componentInstance;
  heard.length = 0;
  return { fixture, form, hours: form.controls.hours, heard, input: input() };
}

it('steps from nothing, below zero, without rounding dust, also while disabled', () => {
  const { hours, input } = create();
  hours.disable();
  input.setValue('up');
  expect(hours.value).toBe(0.5);
  input.setValue('down');
  input.setValue('down');
  expect(hours.value).toBe(-0.5);
  hours.setValue(0.7);
  input.setValue('up');
  expect(hours.value).toBe(1.2);
});

it('takes a value written by code as an edit, and tells its screen of repeated ones, too', () => {
  const { hours, heard } = create();
  expect(hours.dirty || hours.touched).toBe(false);
  hours.setValue(5);
  expect([hours.pristine, hours.touched]).toEqual([false, true]);
  hours.markAsPristine();
  hours.setValue(5);
  expect(hours.pristine).toBe(true);
  expect(heard).toEqual([5, 5]);
});

it.each([
  [false, false],
  [true, false],
  [false, true],
])('refuses typing when its screen (%s) or its form (%s) says so', async (byScreen, byForm) => {
  const fixture = TestBed.createComponent(NumericInputComponent);
  fixture.componentRef.setInput('disabled', byScreen);
  fixture.componentInstance.setDisabledState(byForm);
  await fixture.whenStable();
  expect(fixture.nativeElement.querySelector('ion-input').disabled).toBe(byScreen || byForm);
});

it('can be filled without an edit', () => {
  const { hours, heard } = create();
  writeQuietly(() => hours.setValue(5));
  expect([hours.value, hours.dirty, hours.touched, heard]).toEqual([5, false, false, []]);
});

it('survives the exchange of its whole form', () => {
  const { fixture } = create();
  fixture.componentInstance.form = new FormGroup({ hours: new FormControl<number | null>(3) });
  fixture.changeDetectorRef.markForCheck();
  fixture.detectChanges();
  expect(fixture.componentInstance.form.controls.hours.dirty).toBe(false);
});
