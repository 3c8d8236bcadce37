import { TestBed } from '@angular/core/testing';
import { Phone } from '@core/device/phone';
import { putModalAround } from '@core/overlays/modal.fixture';
import { SchedulingDialogsService } from '@domains/scheduling/scheduling-dialogs.service';
import { SchedulingService } from '@domains/scheduling/scheduling.service';
import { attendee, playScheduling, rule, session } from '@domains/scheduling/sessions.fixture';
import { afterEach, expect, it, vi } from 'vitest';
import { PlanSessionActionsComponent } from './plan-session-actions.component';

const closeModal = vi.fn();
const dialogs = { proposeTime: vi.fn(), giveReason: vi.fn() };
const cancelled = { action: 'cancel', scheduledEvent: {} };

async function open(sessionAction: 'cancel' | 'reschedule', isRecurring: boolean) {
  TestBed.configureTestingModule({
    providers: [
      { provide: Phone, useValue: {} },
      { provide: SchedulingService, useValue: playScheduling('Mara') },
      { provide: SchedulingDialogsService, useValue: dialogs },
    ],
  });
  const fixture = TestBed.createComponent(PlanSessionActionsComponent);
  putModalAround(fixture, closeModal);
  const scheduledEvent = session({ isRecurring, recurringRules: rule('weekly', { days: ['Tuesday'] }) });
  const inputs = { scheduledEvent, participantAttendee: attendee('Ana', 'yes'), sessionAction };
  for (const [name, value] of Object.entries(inputs)) fixture.componentRef.setInput(name, value);
  await fixture.whenStable();
  const element = fixture.nativeElement as HTMLElement;
  return {
    element,
    settle: () => fixture.whenStable(),
    next: async () => {
      element.querySelector<HTMLElement>('.buttons ion-button')!.click();
      await fixture.whenStable();
    },
  };
}

afterEach(() => vi.clearAllMocks());

it.each([
  ['cancel', undefined, 'stays', undefined],
  ['cancel', { action: 'close' }, 'closes', undefined],
  ['cancel', cancelled, 'closes', cancelled],
  ['reschedule', 'back', 'stays', undefined],
  ['reschedule', undefined, 'closes', undefined],
  ['reschedule', true, 'closes', true],
] as const)('to %s, with %j from the next question, %s with %j', async (action, answer, outcome, result) => {
  dialogs.giveReason.mockResolvedValue(answer);
  dialogs.proposeTime.mockResolvedValue(answer);
  const { next } = await open(action, false);
  await next();
  expect(closeModal.mock.calls).toEqual(outcome === 'stays' ? [] : [[result]]);
});

it('asks about the others only in a series, and passes the choice on', async () => {
  expect((await open('cancel', false)).element.querySelector('ion-radio')).toBeNull();
  TestBed.resetTestingModule();
  const { element, next, settle } = await open('cancel', true);
  expect(element.textContent).not.toContain('Repeats weekly');
  const choice = new CustomEvent('ionChange', { detail: { value: 'multiple_occurrence' } });
  element.querySelector('ion-radio-group')!.dispatchEvent(choice);
  await settle();
  expect(element.textContent).toContain('Repeats weekly on Tuesday');
  await next();
  const passed = { sessionAction: 'cancel', scheduledEventEditOptions: 'multiple_occurrence' };
  expect(dialogs.giveReason).toHaveBeenCalledWith(expect.objectContaining(passed));
});
