import { expect, it } from 'vitest';
import { dropStrayPresses } from './double-press';

it('counts a double press once, where a dialog comes or goes in the middle of it', () => {
  document.body.innerHTML = '<button></button><ion-alert><button></button></ion-alert>';
  const [below, inDialog] = document.querySelectorAll('button');
  let counted: string[] = [];
  const press = (button: HTMLElement, x: number, detail = 1) =>
    button.dispatchEvent(new MouseEvent('click', { clientX: x, detail, bubbles: true, cancelable: true }));
  below.onclick = () => counted.push('below');
  inDialog.onclick = () => counted.push('dialog');
  dropStrayPresses();

  const cases: [HTMLElement, HTMLElement, number, string[]][] = [
    [inDialog, below, 3, ['dialog']],
    [below, inDialog, 3, ['below']],
    [inDialog, below, 90, ['dialog', 'below']],
    [below, below, 3, ['below', 'below']],
  ];
  for (const [place, [first, second, distance, expected]] of cases.entries()) {
    counted = [];
    press(first, place * 1000);
    press(second, place * 1000 + distance);
    expect(counted).toEqual(expected);
  }
  counted = [];
  press(inDialog, 0, 0);
  press(below, 0, 0);
  expect(counted, 'by keyboard').toEqual(['dialog', 'below']);
});
