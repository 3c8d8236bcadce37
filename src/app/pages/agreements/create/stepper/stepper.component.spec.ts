import { Component, signal, viewChild } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { expect, it } from 'vitest';
import { StepperStepComponent } from './stepper-step.component';
import { StepperComponent } from './stepper.component';

@Component({
  imports: [StepperComponent, StepperStepComponent],
  template: `
    <zelvo-stepper [linear]="linear()" (headerClicked)="isStuck && $event.event.preventDefault()">
      <zelvo-stepper-step tab="a" title="First" [completed]="isFirstDone()" />
      <zelvo-stepper-step tab="b" title="Second" [completed]="true" />
      <zelvo-stepper-step tab="c" title="Third" />
    </zelvo-stepper>
  `,
})
class HostComponent {
  readonly linear = signal(true);
  readonly isFirstDone = signal(false);
  isStuck = false;
  readonly stepper = viewChild.required(StepperComponent);
}

async function show() {
  const fixture = TestBed.createComponent(HostComponent);
  await fixture.whenStable();
  const host = fixture.componentInstance;
  const tabs = [...(fixture.nativeElement as HTMLElement).querySelectorAll<HTMLButtonElement>('[role=tab]')];
  const after = async (move: () => void) => {
    move();
    await fixture.whenStable();
    return host.stepper().activeStepperStep()?.tab();
  };
  return { host, tabs, after, stepper: host.stepper() };
}

it('lets nobody past a step that is not complete', async () => {
  const { host, tabs, after, stepper } = await show();
  expect(await after(() => stepper.next())).toBe('a');
  expect(tabs.map(({ disabled }) => disabled)).toEqual([false, false, true]);
  expect(await after(() => tabs[1]!.click())).toBe('a');
  await after(() => host.isFirstDone.set(true));
  expect(await after(() => stepper.next())).toBe('b');
  expect(await after(() => stepper.next())).toBe('c');
  expect(await after(() => tabs[1]!.click())).toBe('c');
  expect(await after(() => stepper.back())).toBe('b');
  expect(await after(() => tabs[0]!.click())).toBe('a');
  expect(await after(() => stepper.back())).toBe('a');
});

it('moves freely otherwise, as far as its host allows', async () => {
  const { host, tabs, after, stepper } = await show();
  await after(() => host.linear.set(false));
  expect(await after(() => stepper.next(5))).toBe('c');
  host.isStuck = true;
  expect(await after(() => tabs[0]!.click())).toBe('c');
});
