import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideRouter, Router, RouterLink } from '@angular/router';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { ButtonComponent } from './button.component';

beforeEach(() => vi.useFakeTimers());
afterEach(() => vi.useRealTimers());

function create(inputs: Record<string, unknown>) {
  const fixture = TestBed.createComponent(ButtonComponent);
  for (const [name, value] of Object.entries(inputs)) fixture.componentRef.setInput(name, value);
  const presses = vi.fn();
  fixture.componentInstance.onClick.subscribe(presses);
  fixture.detectChanges();
  return { fixture, presses, inner: fixture.nativeElement.querySelector('ion-button') as HTMLIonButtonElement };
}

it.each([
  [{}, ['orange-500', 'solid', 'default', undefined]],
  [{ size: 'large' }, ['orange-500', 'solid', 'default', undefined]],
  [{ size: 'large', expand: 'block' }, ['orange-500', 'solid', 'large', undefined]],
  [{ category: 'outline', size: 'large', expand: 'block' }, ['purple-500', 'outline', 'default', undefined]],
  [{ category: 'rounded' }, ['purple-500', 'outline', 'small', 'round']],
  [{ category: 'icon-only', color: 'red-500' }, ['red-500', 'clear', 'default', undefined]],
  [{ category: 'icon-only', fill: 'outline' }, ['orange-500', 'outline', 'default', undefined]],
  [{ category: 'primary', color: 'blue-500', size: 'small' }, ['blue-500', undefined, 'small', undefined]],
  [
    { category: 'purple-500', size: 'large', expand: 'block', disabled: true },
    ['grey-300', 'outline', 'default', undefined],
  ],
])('%j looks like %j', (inputs, look) => {
  const { inner } = create(inputs);
  expect([inner.color, inner.fill, inner.size, inner.shape]).toEqual(look);
});

it('lets the first press through and drops the others until its time is over', () => {
  const { inner, presses } = create({ throttleTime: 900 });
  for (const ms of [0, 200, 300]) {
    vi.advanceTimersByTime(ms);
    inner.click();
  }
  expect(presses).toHaveBeenCalledTimes(1);
  vi.advanceTimersByTime(500);
  inner.click();
  expect(presses).toHaveBeenCalledTimes(2);
});

it('counts every press without a throttle, and none while disabled', () => {
  const { fixture, inner, presses } = create({});
  inner.click();
  inner.click();
  expect(presses).toHaveBeenCalledTimes(2);
  fixture.componentRef.setInput('disabled', true);
  fixture.detectChanges();
  inner.click();
  expect(presses).toHaveBeenCalledTimes(2);
});

@Component({
  imports: [ButtonComponent, RouterLink],
  template: '<zelvo-button routerLink="/event-list" [disabled]="isDisabled()">View calendar</zelvo-button>',
})
class LinkComponent {
  readonly isDisabled = signal(false);
}

it('leads to its route by one stop for the keyboard, and nowhere while disabled', () => {
  TestBed.configureTestingModule({ providers: [provideRouter([])] });
  const navigate = vi.spyOn(TestBed.inject(Router), 'navigateByUrl').mockResolvedValue(true);
  const fixture = TestBed.createComponent(LinkComponent);
  fixture.detectChanges();
  const button: HTMLElement = fixture.nativeElement.querySelector('zelvo-button');
  expect(button.hasAttribute('tabindex')).toBe(false);
  button.querySelector('ion-button')!.click();
  expect(navigate).toHaveBeenCalledTimes(1);
  fixture.componentInstance.isDisabled.set(true);
  fixture.detectChanges();
  button.click();
  expect(navigate).toHaveBeenCalledTimes(1);
});
