import { TestBed } from '@angular/core/testing';
import { expect, it, vi } from 'vitest';
import { HeadingComponent } from './heading.component';

function create(inputs: Record<string, unknown>): HTMLElement {
  const fixture = TestBed.createComponent(HeadingComponent);
  for (const [name, value] of Object.entries(inputs)) fixture.componentRef.setInput(name, value);
  fixture.detectChanges();
  return fixture.nativeElement;
}

it.each([
  [{}, 'H2', 'h2'],
  [{ heading: 'h2-profile' }, 'H2', 'h2-profile'],
  [{ heading: 'h2', headingStyle: 'h5' }, 'H2', 'h5'],
  [{ heading: 'h6' }, undefined, undefined],
])('%j is a %s that looks like %s', (inputs, level, look) => {
  const heading = create(inputs).querySelector('h1, h2, h3, h4, h5, h6');
  expect([heading?.tagName, heading?.className]).toEqual([level, look]);
});

it('falls back to ordinary text colour, and hides an icon without a name from screen readers', () => {
  const element = create({ color: '', icon: 'zv-close', class: 'text-center' });
  expect([...element.classList]).toEqual(['ion-color-grey-500', 'text-center']);
  const isHidden = (host: HTMLElement) => host.querySelector('ion-icon')!.getAttribute('aria-hidden');
  expect(isHidden(element)).toBe('true');
  expect(isHidden(create({ icon: 'zv-close', iconAriaLabel: 'Closed' }))).toBe('false');
});

it('reports a missing level on the console', () => {
  const error = vi.spyOn(console, 'error').mockImplementation(() => {});
  create({ heading: '' });
  create({ heading: 'h1' });
  expect(error.mock.calls).toEqual([['Property "heading" is required']]);
  error.mockRestore();
});
