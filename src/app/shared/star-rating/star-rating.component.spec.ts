/*
 * Mounts the star rating in Angular's TestBed and reads its icons back as a string of signs, so
 * that a row of stars can be compared at a glance. The cases cover rounding, the read-only form,
 * and a press followed by a new value from outside.
 */
import { TestBed } from '@angular/core/testing';
import { expect, it, vi } from 'vitest';
import { StarRatingComponent } from './star-rating.component';

function create(inputs: Record<string, unknown>) {
  const fixture = TestBed.createComponent(StarRatingComponent);
  for (const [name, value] of Object.entries(inputs)) fixture.componentRef.setInput(name, value);
  fixture.detectChanges();
  const element: HTMLElement = fixture.nativeElement;
  const signs: Record<string, string> = { 'zv-star-fill': '*', 'zv-star-half-line': '+', 'zv-star-line': '-' };
  // An icon that `signs` doesn't know adds nothing to the string, so the result is then shorter
  // than five signs.
  const stars = () => [...element.querySelectorAll('ion-icon')].map(({ name }) => signs[name!]).join('');
  return { fixture, element, stars };
}

it.each([
  [0, '-----'],
  [null, '-----'],
  [3.2, '***+-'],
  [3.8, '***+-'],
  [4.5, '****+'],
  [5, '*****'],
])('%s is drawn as %s', (rating, stars) => {
  expect(create({ rating, readonly: true }).stars()).toBe(stars);
});

it('says a rating that is only shown, and offers nothing to press', () => {
  const { element } = create({ rating: 4.5, readonly: true });
  expect(element.textContent!.trim()).toBe('4.5 star rating');
  expect(element.querySelector('ion-button')).toBeNull();
});

it('takes a rating, and follows its screen afterwards', () => {
  const { fixture, element, stars } = create({ rating: 1 });
  const chosen = vi.fn();
  fixture.componentInstance.ratingEvent.subscribe(chosen);
  element.querySelector<HTMLElement>('[aria-label="Star rating Select 3 of five"]')!.click();
  fixture.detectChanges();
  expect(chosen.mock.calls).toEqual([[3]]);
  expect(stars()).toBe('***--');
  // The new value has to differ from the 1 given at first: an unchanged input would leave the
  // pressed 3 standing.
  fixture.componentRef.setInput('rating', 2);
  fixture.detectChanges();
  expect(stars()).toBe('**---');
});
