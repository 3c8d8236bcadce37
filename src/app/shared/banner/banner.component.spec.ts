import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Phone } from '@core/device/phone';
import { StorageService } from '@core/storage/storage.service';
import { beforeEach, expect, it, vi } from 'vitest';
import { BannerComponent } from './banner.component';

@Component({
  imports: [BannerComponent],
  template: `
    <zelvo-banner
      heading="Heading"
      headingColor="orange-500"
      [category]="category()"
      [color]="color()"
      [canClose]="canClose()"
      [bannerId]="bannerId()"
      (close)="presses.push('close')"
      ><p class="content">Message</p></zelvo-banner
    >
  `,
})
class HostComponent {
  readonly category = signal('generic');
  readonly color = signal('');
  readonly canClose = signal(true);
  readonly bannerId = signal('');
  readonly presses: string[] = [];
}

beforeEach(async () => {
  const key = await crypto.subtle.generateKey({ name: 'AES-GCM', length: 256 }, false, ['encrypt', 'decrypt']);
  const phone = { keys: { getKey: async () => key } };
  TestBed.configureTestingModule({ providers: [{ provide: Phone, useValue: phone }] });
});

async function show(values: { category?: string; color?: string; canClose?: boolean; bannerId?: string }) {
  const fixture = TestBed.createComponent(HostComponent);
  const { componentInstance: host } = fixture;
  if (values.category !== undefined) host.category.set(values.category);
  host.color.set(values.color ?? '');
  host.canClose.set(values.canClose ?? true);
  host.bannerId.set(values.bannerId ?? '');
  await fixture.whenStable();
  fixture.nativeElement.addEventListener('click', () => host.presses.push('around'));
  const banner: HTMLElement = fixture.nativeElement.querySelector('zelvo-banner');
  return { banner, host, fixture, close: banner.querySelector<HTMLElement>('[zelvoSessionDismissibleButton]') };
}

it.each([
  ['generic', '', null, false],
  ['headed-generic', '', 'orange-500', false],
  ['callout', 'grey-50', null, false],
  ['headed-callout', 'grey-50', 'grey-500', false],
  ['headed-tip', 'grey-50', 'grey-500', false],
  ['banner', 'lilac-50', null, true],
  ['headed-banner', 'lilac-50', 'grey-500', true],
])(
  'a "%s" is filled with "%s", its heading is %s, and it can be closed: %s',
  async (category, fill, heading, closes) => {
    const { banner, close } = await show({ category });
    expect(banner.className.match(/\w+-50\b/)?.[0] ?? '').toBe(fill);
    expect(banner.querySelector('zelvo-heading')?.className.match(/\w+-500/)?.[0] ?? null).toBe(heading);
    expect(!!close).toBe(closes);
    expect((await show({ category, canClose: false })).close).toBeNull();
  },
);

it('takes another fill, except a generic one', async () => {
  expect((await show({ category: 'callout', color: 'blue-50' })).banner.classList).toContain('blue-50');
  expect((await show({ category: 'generic', color: 'blue-50' })).banner.classList).not.toContain('blue-50');
});

it('stays closed until the person signs out, when it has an id', async () => {
  const storage = TestBed.inject(StorageService);
  const first = await show({ category: 'banner', bannerId: 'tile-7' });
  await vi.waitFor(() => expect(first.banner.style.display).toBe(''));
  first.close!.click();
  await first.fixture.whenStable();
  expect(first.banner.style.display).toBe('none');
  expect(first.host.presses).toEqual(['close']);
  await vi.waitFor(async () => expect(await storage.get('tile-7')).toBe(true));

  const second = await show({ category: 'headed-banner', bannerId: 'tile-7' });
  await vi.waitFor(() => expect(second.banner.style.display).toBe('none'));
  const other = await show({ category: 'banner', bannerId: 'tile-8' });
  await storage.clear();
  const third = await show({ category: 'banner', bannerId: 'tile-7' });
  await new Promise(done => setTimeout(done, 20));
  expect([other, third].map(({ banner }) => banner.style.display)).toEqual(['', '']);
});

it('comes back with its screen, when it has no id', async () => {
  const { banner, close, fixture } = await show({ category: 'banner' });
  close!.click();
  await fixture.whenStable();
  expect(banner.style.display).toBe('none');
  expect((await show({ category: 'banner' })).banner.style.display).toBe('');
});
