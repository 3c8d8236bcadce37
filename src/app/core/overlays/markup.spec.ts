import { expect, it } from 'vitest';
import { markup, toMessage } from './markup';

it('escapes every value that is put into constant markup, and every plain text', () => {
  const name = '<img src=x onerror=alert(1)>';
  expect(markup`<b>${name}</b> ${markup`<i>${1}</i>`}`.html).toBe('<b>&lt;img src=x onerror=alert(1)&gt;</b> <i>1</i>');
  expect(toMessage(name)).toBe('&lt;img src=x onerror=alert(1)&gt;');
});
