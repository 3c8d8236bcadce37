/*
 * Checks the tile's badge and panel through the rendered page, with inputs set by name and the
 * state read back as whether the panel is there and which arrow shows.
 */
import { TestBed } from '@angular/core/testing';
import { expect, it } from 'vitest';
import { FeatureTileComponent } from './feature-tile.component';

async function show(inputs: Record<string, unknown>) {
  const fixture = TestBed.createComponent(FeatureTileComponent);
  for (const [name, value] of Object.entries(inputs)) fixture.componentRef.setInput(name, value);
  await fixture.whenStable();
  const tile: HTMLElement = fixture.nativeElement;
  // Presses the tile first if asked, then waits for rendering before it reads, so each call sees
  // the result of its own press.
  const state = async (press: boolean) => {
    if (press) tile.querySelector('button')!.click();
    await fixture.whenStable();
    return [!!tile.querySelector('.panel'), tile.querySelector<HTMLIonIconElement>('.arrow')!.name];
  };
  return { tile, state };
}

it('counts what is new, in words for those who hear it', async () => {
  const { tile } = await show({ bText: 'Invitations', bCount: 3 });
  const badge = tile.querySelector('ion-badge');
  expect([badge?.textContent, badge?.getAttribute('aria-label')]).toEqual(['3', '3 new Invitations']);
  expect((await show({ bText: 'Invitations' })).tile.querySelector('ion-badge')).toBeNull();
});

it('opens its panel only as a toggle', async () => {
  const toggle = await show({ toggle: true });
  expect(await toggle.state(false)).toEqual([false, 'zv-arrow-ios-downward']);
  expect(await toggle.state(true)).toEqual([true, 'zv-arrow-ios-upward']);
  expect(await toggle.state(true)).toEqual([false, 'zv-arrow-ios-downward']);
  // Without `toggle` a press changes nothing: no panel, and the arrow keeps pointing forward.
  expect(await (await show({})).state(true)).toEqual([false, 'zv-arrow-ios-forward']);
});
