import { beforeEach, expect, it, vi } from 'vitest';
import { shieldSecondPresses } from './press-shield';

const find = (selector: string) => document.querySelector(selector)!;
const fire = (name: string) => document.dispatchEvent(new CustomEvent(name));

shieldSecondPresses();

beforeEach(
  () => (document.body.innerHTML = '<ion-modal><h2>Step 1</h2><p>Amount</p><button>Next</button></ion-modal>'),
);

it.each<[string, () => unknown, boolean]>([
  ['a page comes', () => fire('ionViewWillEnter'), true],
  ['an indicator ends', () => fire('ionLoadingWillDismiss'), true],
  ['a dialog goes on to its next step', () => (find('h2').textContent = 'Step 2'), true],
  ['a dialog shows another step in its place', () => (find('ion-modal').innerHTML = '<div><h2>Done</h2></div>'), true],
  ['a dialog reckons anew', () => (find('p').textContent = '$12.50'), false],
])('when %s after a press, its place is covered: %#', async (_, change, isCovered) => {
  find('button').dispatchEvent(new MouseEvent('click', { bubbles: true, detail: 1 }));
  change();
  await Promise.resolve();
  expect(!!document.querySelector('body > div')).toBe(isCovered);
});

it('what takes a moment to come is new to the person all the same', () => {
  find('button').dispatchEvent(new MouseEvent('click', { bubbles: true, detail: 1 }));
  const later = vi.spyOn(performance, 'now').mockReturnValue(performance.now() + 1000);
  fire('ionModalWillPresent');
  later.mockRestore();
  expect(document.querySelector('body > div')).not.toBeNull();
});

it('a press that has begun meanwhile reaches what it began on', () => {
  find('button').dispatchEvent(new MouseEvent('click', { bubbles: true, detail: 1 }));
  find('button').dispatchEvent(new PointerEvent('pointerdown', { bubbles: true }));
  fire('ionLoadingWillDismiss');
  expect(document.querySelector('body > div')).toBeNull();
});
