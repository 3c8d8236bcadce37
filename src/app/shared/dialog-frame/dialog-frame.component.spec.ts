import { TestBed } from '@angular/core/testing';
import { putModalAround } from '@core/overlays/modal.fixture';
import { expect, it, vi } from 'vitest';
import { DialogFrameComponent } from './dialog-frame.component';

it.each([
  ['back', 'start', 'Incident report'],
  ['close', 'end', undefined],
])('leaves by "%s" at the %s, which closes the dialog unless it has another way', async (label, place, title) => {
  const [dismiss, leave] = [vi.fn(), vi.fn()];
  const fixture = TestBed.createComponent(DialogFrameComponent);
  putModalAround(fixture, dismiss);
  fixture.componentRef.setInput('title', title);
  await fixture.whenStable();
  const page: HTMLElement = fixture.nativeElement;
  const button = page.querySelector<HTMLElement>(`ion-buttons[slot=${place}] ion-button`)!;
  const press = () => button.click();
  expect(button.shadowRoot!.querySelector('button')!.ariaLabel).toBe(label);
  press();
  expect(dismiss).toHaveBeenCalledOnce();

  fixture.componentRef.setInput('leave', leave);
  await fixture.whenStable();
  press();
  expect([dismiss.mock.calls.length, leave.mock.calls.length]).toEqual([1, 1]);
});

it('sends the phone’s back button the same way, and no other closing', async () => {
  const leave = vi.fn();
  const fixture = TestBed.createComponent(DialogFrameComponent);
  putModalAround(fixture, vi.fn());
  fixture.componentRef.setInput('leave', leave);
  await fixture.whenStable();
  const canDismiss = fixture.nativeElement.closest('ion-modal').canDismiss as (_: unknown, role?: string) => unknown;
  expect([await canDismiss(undefined, 'backdrop'), await canDismiss('saved')]).toEqual([false, true]);
  expect(leave).toHaveBeenCalledOnce();
});
