import { TestBed } from '@angular/core/testing';
import { provideRouter } from '@angular/router';
import { UtilityService } from '@core/overlays/utility.service';
import { ChecklistComponent, type ChecklistStep } from './checklist.component';

const step = (stepNumber: unknown, more: Partial<ChecklistStep> = {}): ChecklistStep => ({
  stepNumber: stepNumber as number,
  title: `Step ${stepNumber}`,
  body: '<p>How</p>',
  completed: false,
  buttons: [],
  ...more,
});

async function show(checklistSteps?: ChecklistStep[]) {
  TestBed.configureTestingModule({ providers: [provideRouter([]), { provide: UtilityService, useValue: {} }] });
  const fixture = TestBed.createComponent(ChecklistComponent);
  fixture.componentRef.setInput('checklistSteps', checklistSteps);
  await fixture.whenStable();
  const checklist: HTMLElement = fixture.nativeElement;
  const titles = (selector: string) =>
    Array.from(checklist.querySelectorAll(selector), element => element.querySelector('.title')?.textContent);
  const press = async (title: string) => {
    [...checklist.querySelectorAll('button')].find(({ textContent }) => textContent?.includes(title))!.click();
    await fixture.whenStable();
  };
  const slides = () => [...checklist.querySelectorAll('ol')].map(slide => slide.children.length);
  return { fixture, checklist, slides, press, all: () => titles('li'), open: () => titles('[aria-expanded=true]') };
}

it('orders the steps by number, six to a slide, and opens the first that is still to do', async () => {
  const done = { completed: true };
  const { all, open, slides, press } = await show(['10', '2', 1, 7, 8, 9, 3].map(n => step(n, +n! < 8 ? done : {})));
  expect(all()).toEqual([1, 2, 3, 7, 8, 9, 10].map(number => `Step ${number}`));
  expect(slides()).toEqual([6, 1]);
  expect(open()).toEqual(['Step 8']);
  await press('Step 10');
  await press('Step 2');
  expect(open()).toEqual(['Step 2', 'Step 10']);
});

it('stays as it was made, opens nothing when all is done, and shows nothing without steps', async () => {
  const { fixture, all, open, checklist } = await show([
    step(1, { completed: true }),
    step(2, { completed: true, body: '' }),
  ]);
  expect([open(), checklist.querySelectorAll('button').length]).toEqual([[], 1]);
  fixture.componentRef.setInput('checklistSteps', [step(5)]);
  await fixture.whenStable();
  expect(all()).toEqual(['Step 1', 'Step 2']);
  TestBed.resetTestingModule();
  expect((await show()).checklist.textContent).toBe('');
});
