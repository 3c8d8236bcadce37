import { TestBed } from '@angular/core/testing';
import { expect, it, vi } from 'vitest';
import { InfiniteScrollMigratedComponent } from './infinite-scroll-migrated.component';

it('shows that more is on its way until the page has loaded it', async () => {
  const fixture = TestBed.createComponent(InfiniteScrollMigratedComponent);
  const asked = vi.fn();
  fixture.componentInstance.getNextPage.subscribe(asked);
  const set = async (name: string, value: unknown) => {
    fixture.componentRef.setInput(name, value);
    await fixture.whenStable();
  };
  const scroll = () => fixture.nativeElement.querySelector('ion-infinite-scroll');
  await set('loading', false);
  expect(scroll()).toBeNull();
  await set('isNextPageAvailable', true);

  const complete = vi.fn();
  scroll().complete = complete;
  scroll().dispatchEvent(new CustomEvent('ionInfinite'));
  expect(asked).toHaveBeenCalledTimes(1);
  await set('loading', true);
  scroll().dispatchEvent(new CustomEvent('ionInfinite'));
  expect(asked).toHaveBeenCalledTimes(1);
  expect(complete).not.toHaveBeenCalled();
  await set('loading', false);
  await set('classes', 'grey-100');
  expect(complete).toHaveBeenCalledTimes(1);

  // A page that failed at once has stopped loading before any change of it could show.
  scroll().dispatchEvent(new CustomEvent('ionInfinite'));
  await fixture.whenStable();
  expect(complete).toHaveBeenCalledTimes(2);
  await set('isNextPageAvailable', false);
  expect(scroll()).toBeNull();
});

it('asks no more by itself after a page that failed', async () => {
  const fixture = TestBed.createComponent(InfiniteScrollMigratedComponent);
  const asked = vi.fn();
  fixture.componentInstance.getNextPage.subscribe(asked);
  fixture.componentRef.setInput('isNextPageAvailable', true);
  fixture.componentRef.setInput('hasFailed', true);
  await fixture.whenStable();
  const element = fixture.nativeElement as HTMLElement;
  expect(element.querySelector('ion-infinite-scroll')).toBeNull();
  element.querySelector('ion-button')!.click();
  expect(asked).toHaveBeenCalledOnce();
});
