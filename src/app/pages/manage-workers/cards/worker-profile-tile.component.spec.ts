import { TestBed } from '@angular/core/testing';
import { Phone } from '@core/device/phone';
import { expect, it } from 'vitest';
import { WorkerProfileTileComponent } from './worker-profile-tile.component';

function show(inputs: Record<string, unknown>) {
  TestBed.configureTestingModule({ providers: [{ provide: Phone, useValue: {} }] });
  const fixture = TestBed.createComponent(WorkerProfileTileComponent);
  for (const [name, value] of Object.entries({ firstName: 'Ana', displayName: 'Ana T.', ...inputs })) {
    fixture.componentRef.setInput(name, value);
  }
  fixture.detectChanges();
  const element: HTMLElement = fixture.nativeElement;
  const textOf = (selector: string) => element.querySelector(selector)?.textContent?.trim();
  return {
    message: () => textOf('.message')?.replace("Ana's message: ", ''),
    facts: () =>
      [...element.querySelectorAll('h3, .stars, .quiet')].map(({ textContent }) =>
        textContent!.trim().replace(/\s+/g, ' '),
      ),
    more: () => textOf('[category=link]'),
    toggle: () => {
      element.querySelector<HTMLElement>('[category=link] ion-button')!.click();
      fixture.detectChanges();
    },
  };
}

const guided = `Introducing Ana T.: 
I cook.

How Ana T. can provide support:
I drive.

Ana T.'s availability:
On Mondays.`;
const titleLength = "Ana's message: ".length;
const words = (length: number) => 'word '.repeat(40).slice(0, length - titleLength - 1) + '!';

it.each([
  ['keeps only the answers of the guided form', guided, 'I cook.\n\nI drive.\nOn Mondays.', undefined],
  ['shows 200 characters whole', words(200), words(200), undefined],
  ['ends longer ones with a whole word', words(201), `${'word '.repeat(37).trim()}...`, 'Read more'],
  ['cuts a long word', 'x'.repeat(300), `${'x'.repeat(200 - titleLength)}...`, 'Read more'],
])('%s', (_, message, shown, more) => {
  const tile = show({ displayMessageSection: true, message });
  expect([tile.message(), tile.more()]).toEqual([shown, more]);
  if (!more) return;
  tile.toggle();
  expect([tile.message(), tile.more()]).toEqual([message, 'Read less']);
  tile.toggle();
  expect(tile.message()).toBe(shown);
});

it.each([
  [
    { combinedFeedback: 4.5, ratings: [{}], distanceAway: 1.2 },
    ['Ana T.', '4.5 star rating4.5 (1 review)', '1.2 km away'],
  ],
  [{ combinedFeedback: 0, ratings: [], distanceAway: 0 }, ['Ana T.']],
  [{ offeredServicesList: ['A', 'B', 'C', 'D'].map(name => ({ name })) }, ['Ana T.', 'A / B / C']],
])('of a worker with %j it says %j', (worker, facts) => {
  expect(show(worker).facts()).toEqual(facts);
});
