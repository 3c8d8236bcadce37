import { Component, type Type } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { FormControl, FormGroup, ReactiveFormsModule } from '@angular/forms';
import { setClock } from '@core/dates';
import { afterEach, beforeEach, describe, expect, it } from 'vitest';
import { DateComponent } from './date.component';
import { startingTime, TimeComponent } from './time.component';

class Fields {
  readonly form = new FormGroup({ field: new FormControl<string | null>(null) });
  readonly events: unknown[] = [];
}

@Component({
  imports: [DateComponent, ReactiveFormsModule],
  template: `
    <form [formGroup]="form">
      <zelvo-date
        formControlName="field"
        dateDisplayFormat="MMM dd, y"
        (ionChange)="events.push($event.detail.value)"
      />
    </form>
  `,
})
class DateHostComponent extends Fields {}

@Component({
  imports: [TimeComponent, ReactiveFormsModule],
  template: `
    <form [formGroup]="form">
      <zelvo-time formControlName="field" (ionChange)="events.push($event.detail.value)" />
    </form>
  `,
})
class TimeHostComponent extends Fields {}

async function show(type: Type<Fields>) {
  const fixture = TestBed.createComponent(type);
  const host = fixture.componentInstance;
  await fixture.whenStable();
  const control = host.form.controls.field;
  return {
    control,
    events: host.events,
    field: (fixture.nativeElement as HTMLElement).querySelector('ion-input')!,
    async write(value: string | null) {
      control.setValue(value);
      await fixture.whenStable();
    },
  };
}

beforeEach(() => setClock('2027-01-05T14:52:00+11:00'));
afterEach(() => setClock());

describe('DateComponent', () => {
  it('shows the date as its screen wants it, and counts what code writes as an edit', async () => {
    const { control, field, events, write } = await show(DateHostComponent);
    expect([control.dirty, control.touched, events]).toEqual([false, false, [null]]);
    await write('2027-01-04T22:05:00Z');
    expect(field.value).toBe('Jan 05, 2027');
    expect([control.value, control.pristine, control.touched]).toEqual(['2027-01-04T22:05:00Z', false, true]);
    await write('2027-01-04T22:05:00Z');
    expect(events).toEqual([null, '2027-01-04T22:05:00Z', '2027-01-04T22:05:00Z']);
  });
});

describe('TimeComponent', () => {
  it('keeps every value as a time without offset on the phone’s clock', async () => {
    const { control, field, events, write } = await show(TimeHostComponent);
    let changes = 0;
    await write('2027-01-05T09:05:30+08:00');
    control.valueChanges.subscribe(() => changes++);
    expect([control.value, field.value]).toEqual(['2027-01-05T12:05', '12:05 PM']);
    await write('2027-01-05T12:05');
    expect(changes).toBe(1);
    expect(events).toEqual([null, '2027-01-05T09:05:30+08:00', '2027-01-05T12:05']);
    await write(null);
    expect([control.value, field.value]).toEqual([null, '']);
  });

  it('starts from the time that it holds, as the wheels can show it', () => {
    expect(startingTime([0, 15, 30, 45], '2026-10-04T02:40')).toBe('2026-10-04T02:30');
    expect(startingTime(undefined, '2027-01-05T09:07:00+11:00')).toBe('2027-01-05T09:07');
  });

  it.each([
    ['14:52', [0, 15, 30, 45], '14:45'],
    ['14:07', [0, 15, 30, 45], '14:00'],
    ['09:03', [15, 45], '09:00'],
    ['09:03', undefined, '09:03'],
  ])('starts empty at %s with the minutes %s from %s', (time, minutes, start) => {
    setClock(`2027-01-05T${time}:00+11:00`);
    expect(startingTime(minutes)).toBe(`2027-01-05T${start}`);
  });
});
