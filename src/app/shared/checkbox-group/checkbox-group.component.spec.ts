import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { expect, it } from 'vitest';
import { CheckboxGroupComponent, type CheckboxOption } from './checkbox-group.component';

@Component({
  imports: [CheckboxGroupComponent],
  template: `
    <app-checkbox-group [options]="options()" [selectedOptions]="selected()" (selectionChange)="emitted.push($event)" />
    <app-checkbox-group [options]="options()" checkboxStyle="tile" />
  `,
})
class HostComponent {
  readonly options = signal<CheckboxOption<number>[]>([
    { id: 1, name: '18-25' },
    { id: 2, name: '1-2-3' },
    { id: 3, name: 'Any', aria: 'Any age' },
  ]);
  readonly selected = signal<number[]>([]);
  readonly emitted: number[][] = [];
}

async function show() {
  const fixture = TestBed.createComponent(HostComponent);
  await fixture.whenStable();
  const groups = [...(fixture.nativeElement as HTMLElement).querySelectorAll('app-checkbox-group')];
  const boxes = (group = 0) => [...groups[group]!.querySelectorAll('ion-checkbox')];
  return {
    host: fixture.componentInstance,
    groups,
    settle: () => fixture.whenStable(),
    spoken: () => boxes().map(box => box.querySelector('.screen-reader-only')?.textContent),
    checked: (group?: number) => boxes(group).map(box => box.checked),
    async tick(index: number, checked: boolean) {
      boxes()[index]!.dispatchEvent(new CustomEvent('ionChange', { detail: { checked } }));
      await fixture.whenStable();
    },
  };
}

it('keeps the ticks in the list and the records of the screen', async () => {
  const { host, tick, checked, settle } = await show();
  const list = [2];
  host.selected.set(list);
  await settle();
  expect(checked()).toEqual([false, true, false]);
  await tick(0, true);
  await tick(1, true);
  await tick(1, false);
  expect(list).toEqual([1]);
  expect(host.emitted).toHaveLength(3);
  expect(host.emitted.every(emitted => emitted === list)).toBe(true);
  expect(host.options().map(({ isChecked }) => isChecked)).toEqual([true, false, false]);
  expect(checked(1)).toEqual([true, false, false]);
});

it('leaves the ticks of new records as they come', async () => {
  const { host, checked, settle } = await show();
  host.options.set([{ id: 4, name: 'Four', isChecked: true }]);
  await settle();
  expect(checked()).toEqual([true]);
});

it('says ranges in words and draws tiles for any unknown style', async () => {
  const { groups, spoken } = await show();
  expect(spoken()).toEqual(['18 to 25', '1 to 2-3', 'Any age']);
  expect(groups[1]!.querySelectorAll('.square-checkbox')).toHaveLength(3);
});
