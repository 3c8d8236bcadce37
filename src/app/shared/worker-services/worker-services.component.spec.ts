import { TestBed } from '@angular/core/testing';
import { playOverlays } from '@core/overlays/overlays.fixture';
import { UtilityService } from '@core/overlays/utility.service';
import { beforeEach, expect, it, vi } from 'vitest';
import { WorkerServiceTermsComponent } from './worker-service-terms.component';
import { WorkerServicesComponent } from './worker-services.component';

const overlays = { popover: vi.fn(), closePopover: vi.fn() };

beforeEach(() => {
  vi.resetAllMocks();
  overlays.popover.mockResolvedValue({});
  TestBed.configureTestingModule({
    providers: [
      playOverlays(overlays),
      { provide: UtilityService, useValue: { capitalize: UtilityService.prototype.capitalize } },
    ],
  });
});

function show(inputs: Record<string, unknown>) {
  const fixture = TestBed.createComponent(WorkerServicesComponent);
  const emitted = vi.fn();
  fixture.componentInstance.updatedWorkerServices.subscribe(emitted);
  const bind = (values: Record<string, unknown>) => {
    for (const [name, value] of Object.entries(values)) fixture.componentRef.setInput(name, value);
    fixture.detectChanges();
  };
  bind(inputs);
  const boxes: HTMLIonCheckboxElement[] = [...fixture.nativeElement.querySelectorAll('ion-checkbox')];
  return {
    bind,
    emitted,
    names: boxes.map(box => box.textContent!.trim()),
    ticked: () => boxes.filter(box => box.checked).map(box => box.textContent!.trim()),
    tick(index: number, checked = true) {
      boxes[index]!.dispatchEvent(new CustomEvent('ionChange', { detail: { checked } }));
      fixture.detectChanges();
    },
    openDetails: (index: number) => fixture.nativeElement.querySelectorAll('ion-button')[index].click(),
  };
}

it('offers the Last Minute services, or all, and ticks those chosen before', () => {
  expect(show({ isFlex: true }).names).toEqual([
    'Provide transport',
    'Assist with medication',
    'Manual transfer and mobility',
    'Showering, toileting and dressing',
  ]);
  const { names, ticked, bind } = show({ selectedServices: ['basic_meal'] });
  expect(names).toHaveLength(10);
  expect(ticked()).toEqual(['Meal delivery, preparation and shopping']);
  bind({ selectedServices: ['basic_nurse'] });
  expect(ticked()).toEqual(['Nursing services']);
});

it("keeps the choice in the screen's own list, in the order of choosing", () => {
  const services = ['a', 'b', 'c'].map(id => ({ id, name: `Service ${id}`, isImportant: false, information: {} }));
  const selectedServices: string[] = [];
  const { names, tick, emitted } = show({ services, selectedServices });
  expect(names[0]).toBe('Service a');
  for (const index of [2, 0, 1]) tick(index);
  expect(selectedServices).toEqual(['c', 'a', 'b']);
  tick(0, false);
  tick(0, false);
  expect(selectedServices).toEqual(['c', 'b']);
  expect(emitted.mock.lastCall![0]).toBe(selectedServices);
});

it('explains a service, without what could run in its texts', () => {
  show({}).openDetails(2);
  const { componentProps } = overlays.popover.mock.lastCall![0];
  const fixture = TestBed.createComponent(WorkerServiceTermsComponent);
  const dialog = ['<p>More.</p><img src="x" onerror="document.title = 1">'];
  for (const [name, value] of Object.entries({ ...componentProps, dialog })) fixture.componentRef.setInput(name, value);
  fixture.detectChanges();
  const popover: HTMLElement = fixture.nativeElement;
  expect(popover.querySelector('ion-title')!.textContent).toBe('Provide transport');
  const texts = [...popover.querySelectorAll('app-view-formatted-editor-text')];
  expect(texts).toHaveLength(3);
  expect(texts[1]!.textContent).toContain('licence');
  expect(popover.querySelector('img')!.hasAttribute('onerror')).toBe(false);
  popover.querySelectorAll('ion-button').forEach(button => button.click());
  expect(overlays.closePopover).toHaveBeenCalledTimes(2);
});
