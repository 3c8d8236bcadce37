import { afterEach, expect, it, vi } from 'vitest';
import { shieldSecondPresses } from './press-shield';

afterEach(() => vi.useRealTimers());

it('covers the place of a press for a moment when the screen changes just after it', () => {
  vi.useFakeTimers();
  document.body.innerHTML = '<main></main>';
  const page = document.querySelector('main')!;
  const press = (clientX: number, detail = 1) =>
    page.dispatchEvent(new MouseEvent('click', { clientX, clientY: 50, detail, bubbles: true }));
  const change = (name: string) => page.dispatchEvent(new CustomEvent(name));
  const shield = () => document.querySelector<HTMLElement>('body > div');
  shieldSecondPresses();

  press(100);
  expect(shield(), 'nothing has changed yet').toBeNull();
  vi.advanceTimersByTime(200);
  change('ionViewWillEnter');
  expect(shield()!.style).toMatchObject({ left: '76px', top: '26px' });
  vi.advanceTimersByTime(300);
  expect(shield()).toBeNull();

  change('ionAlertWillPresent');
  press(100, 0);
  change('ionModalWillDismiss');
  expect(shield(), 'long after the press, or by keyboard').toBeNull();
});
