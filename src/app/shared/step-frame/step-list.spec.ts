import { TestBed } from '@angular/core/testing';
import { AuthService } from '@core/session';
import { BehaviorSubject } from 'rxjs';
import { beforeEach, expect, it } from 'vitest';
import { type Step, StepList } from './step-list';

const step = (key: string, isShown = true): Step => ({ key, title: key, address: `/${key}`, isShown, isDone: false });
const keys = (steps: (Step | undefined)[]) => steps.map(found => found?.key);

const isUserLoggedIn$ = new BehaviorSubject(true);
let list: StepList;

beforeEach(() => {
  // The subject is shared by all tests and the last one leaves it at false, so it is set back
  // before a list is made.
  isUserLoggedIn$.next(true);
  TestBed.configureTestingModule({ providers: [{ provide: AuthService, useValue: { isUserLoggedIn$ } }] });
  list = TestBed.runInInjectionContext(() => new StepList([step('what'), step('split', false), step('where')]));
});

it('finds the neighbours of a page by what is shown at that moment', () => {
  expect(keys([list.previous('what'), list.next('what'), list.next('where')])).toEqual([undefined, 'where', undefined]);
  list.update('split', { isShown: true });
  expect(keys([list.next('what'), list.previous('where')])).toEqual(['split', 'split']);
  expect([list.place('where'), list.total()]).toEqual([3, 3]);

  // The page that is open may itself be hidden by what it saved.
  list.update('split', { isShown: false });
  // Neighbours are searched from the step's position in the full list, so a hidden step still has
  // them.
  expect(keys([list.previous('split'), list.next('split')])).toEqual(['what', 'where']);
});

it('grows, shrinks and knows where to resume', () => {
  list.insert(step('when'), 'what');
  list.remove('where');
  list.update('what', { isDone: true });
  expect(keys(list.shown())).toEqual(['what', 'when']);
  expect(list.firstOpen()?.key).toBe('when');
  list.update('when', { isDone: true });
  expect(list.firstOpen()).toBeUndefined();
});

it('is the template again for the next person on this phone', () => {
  list.build([step('only')]);
  expect(list.total()).toBe(1);
  // Signing out drops the built list. The template comes back unchanged, with "split" hidden
  // again.
  isUserLoggedIn$.next(false);
  expect(keys(list.shown())).toEqual(['what', 'where']);
});
