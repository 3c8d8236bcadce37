/*
 * Presses tiles and checks the places where a choice shows: the records, the list of selected
 * values and the rendered tiles. Records and list are handed over once and read again after the
 * presses, as the group changes them in place. A host component covers a list that is replaced.
 */
import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { expect, it, vi } from 'vitest';
import { TileGroupComponent, type TileOption } from './tile-group.component';

function show(disabled = false) {
  const fixture = TestBed.createComponent(TileGroupComponent<string>);
  const options: TileOption[] = [
    { name: 'Morning', value: 'required_morning' },
    { name: 'Evening', value: 'required_evening', aria: 'Monday evening' },
  ];
  const selected = ['required_morning'];
  const changes = vi.fn();
  fixture.componentInstance.onChange.subscribe(changes);
  for (const [name, value] of Object.entries({ options, selectedOptions: selected, disabled })) {
    fixture.componentRef.setInput(name, value);
  }
  fixture.detectChanges();
  const tiles: HTMLButtonElement[] = [...fixture.nativeElement.querySelectorAll('button')];
  return {
    selected,
    options,
    changes,
    press(index: number) {
      tiles[index]!.click();
      fixture.detectChanges();
    },
    tiles: () =>
      tiles.map(tile => {
        // A tile with words for screen readers is read by those, the others by aria-pressed, so a
        // row of the result is an icon and a state.
        const spoken = tile.querySelector('.screen-reader-only')?.textContent;
        return [tile.querySelector('ion-icon')?.name, spoken ?? tile.getAttribute('aria-pressed')];
      }),
  };
}

it("turns tiles on and off in the screen's own list and records", () => {
  const { selected, options, changes, press, tiles } = show();
  expect(tiles()).toEqual([
    ['zv-checkmark', 'true'],
    [undefined, 'Monday evening unavailable'],
  ]);
  // Evening goes on, then Morning off: the list holds both for a moment and ends with Evening
  // alone, still in the same array.
  press(1);
  press(0);
  expect(selected).toEqual(['required_evening']);
  expect(options.map(({ isChecked }) => isChecked)).toEqual([false, true]);
  expect(changes).toHaveBeenCalledTimes(2);
  expect(tiles()).toEqual([
    [undefined, 'false'],
    ['zv-checkmark', 'Monday evening available'],
  ]);
});

it('only shows what is available while it is disabled', () => {
  const { selected, changes, press, tiles } = show(true);
  press(0);
  press(1);
  expect(selected).toEqual(['required_morning']);
  expect(changes).not.toHaveBeenCalled();
  // While disabled, a tile that is off has a cross; in the test above it has no icon.
  expect(tiles().map(([icon]) => icon)).toEqual(['zv-checkmark', 'zv-close']);
});

@Component({
  imports: [TileGroupComponent],
  template: '<app-tile-group [options]="options" [selectedOptions]="selected()" />',
})
class HostComponent {
  readonly options: TileOption[] = [{ name: 'Morning', value: 'required_morning' }];
  readonly selected = signal<string[]>([]);
}

it('follows its screen to another list', async () => {
  const fixture = TestBed.createComponent(HostComponent);
  await fixture.whenStable();
  // A new array makes Angular call ngOnChanges, where the tiles get their state; pushing into the
  // old one would not.
  fixture.componentInstance.selected.set(['required_morning']);
  await fixture.whenStable();
  expect(fixture.nativeElement.querySelector('button').getAttribute('aria-pressed')).toBe('true');
});
