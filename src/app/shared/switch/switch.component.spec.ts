/*
 * Presses a switch whose change answers only when the test says so, through the promise callbacks
 * kept in answers. The kit's position and the model are compared together after the steps, as they
 * must agree.
 */
import { TestBed } from '@angular/core/testing';
import { expect, it, vi } from 'vitest';
import { SwitchComponent } from './switch.component';

it('shows what holds in the end, and takes one press at a time', async () => {
  const fixture = TestBed.createComponent(SwitchComponent);
  const answers: ((holds: boolean) => void)[] = [];
  const change = vi.fn((_isOn: boolean) => new Promise<boolean>(done => answers.push(done)));
  fixture.componentRef.setInput('change', change);
  await fixture.whenStable();
  const toggle: HTMLIonToggleElement = fixture.nativeElement.querySelector('ion-toggle');
  // As the kit does on a press.
  const press = () => {
    toggle.checked = !toggle.checked;
    toggle.dispatchEvent(new CustomEvent('ionChange'));
  };
  const shown = () => expect.poll(() => [toggle.checked, fixture.componentInstance.isOn()]);

  // The second press comes while the first change is still open: it is put back to on, and change
  // is not called with false.
  press();
  press();
  await shown().toEqual([true, true]);
  answers[0](false);
  await shown().toEqual([false, false]);

  press();
  answers[1](true);
  await shown().toEqual([true, true]);
  expect(change.mock.calls).toEqual([[true], [true]]);
});
