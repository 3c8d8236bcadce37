import { TestBed } from '@angular/core/testing';
import { Phone } from '@core/device/phone';
import { putModalAround } from '@core/overlays/modal.fixture';
import { playOverlays } from '@core/overlays/overlays.fixture';
import { SchedulingService } from '@domains/scheduling/scheduling.service';
import { parseRecurrenceDetail } from '@domains/scheduling/session-detail';
import { attendee, playScheduling, session } from '@domains/scheduling/sessions.fixture';
import { AuthService } from '@core/session';
import { NavController } from '@ionic/angular/nav-controller';
import { PlanSessionActionReasonComponent } from './plan-session-action-reason.component';

async function show(isCarer: boolean, sessionAction: 'cancel' | 'decline', standing = session()) {
  const updateScheduledEventRsvp = vi.fn();
  const steps: unknown[] = [];
  const overlays = {
    tellFailure: async (_: unknown, { header }: { header: string }) => void steps.push(header),
  };
  const scheduling = {
    ...playScheduling('Mara'),
    getScheduleEventDetail: async () => standing,
    updateScheduledEventRsvp,
    rsvpErrorMessage: (verb: string) => `Can't ${verb} it`,
    sendSegmentEvent: (name: string) => steps.push(name),
  };
  TestBed.configureTestingModule({
    providers: [
      { provide: AuthService, useValue: { userIs: () => isCarer } },
      { provide: NavController, useValue: {} },
      playOverlays(overlays),
      { provide: Phone, useValue: {} },
      { provide: SchedulingService, useValue: scheduling },
    ],
  });
  const fixture = TestBed.createComponent(PlanSessionActionReasonComponent);
  putModalAround(fixture, result => steps.push(result));
  const event = session();
  const inputs = {
    scheduledEvent: event,
    participantAttendee: attendee('Ana', 'yes'),
    sessionAction,
    scheduledEventDetail: parseRecurrenceDetail(event, '71'),
    scheduledEventEditOptions: 'multiple_occurrence',
  };
  for (const [name, value] of Object.entries(inputs)) fixture.componentRef.setInput(name, value);
  await fixture.whenStable();
  const page = fixture.nativeElement as HTMLElement;
  return {
    steps,
    updateScheduledEventRsvp,
    reasons: [...page.querySelectorAll('ion-radio')].map(({ textContent }) => textContent!.trim()),
    async choose(value: string) {
      const change = new CustomEvent('ionChange', { bubbles: true, detail: { value } });
      page.querySelector('ion-radio-group')!.dispatchEvent(change);
      await fixture.whenStable();
    },
    async send() {
      page.querySelector<HTMLElement>('.buttons ion-button')!.click();
      await new Promise(done => setTimeout(done));
      await fixture.whenStable();
    },
  };
}

it.each([
  ['a client', false, 'cancel', 'client_on_behalf_of_carer', "My support worker can't make it"],
  ['a worker', true, 'decline', 'carer_on_behalf_of_client', "My client can't make it"],
] as const)('%s says who can’t make it, and learns when that got lost', async (_, isCarer, action, reason, label) => {
  const { steps, updateScheduledEventRsvp, reasons, choose, send } = await show(isCarer, action);
  expect(reasons).toEqual(["I can't make it", label, 'Other']);
  await send();
  expect(updateScheduledEventRsvp).not.toHaveBeenCalled();

  await choose(reason);
  updateScheduledEventRsvp.mockRejectedValueOnce({ graphQLErrors: [] }).mockResolvedValue(session());
  vi.spyOn(performance, 'now').mockReturnValue(1e9); // the button counts a press each 900 ms
  await send();
  expect(steps).toEqual([`Can't ${action} it`]);
  vi.spyOn(performance, 'now').mockReturnValue(2e9);
  await send();
  vi.restoreAllMocks();
  const attributes = { rsvp: 'no', editOption: 'multiple_occurrence', exceptionReason: '', cancelledBy: reason };
  expect(updateScheduledEventRsvp).toHaveBeenLastCalledWith('7_2027-01-05', attributes);
  expect(steps.slice(1)).toEqual(['Session Cancelled', { action, scheduledEvent: session() }]);
});

it('counts a no that stands there already, though its answer was lost', async () => {
  const cancelled = session({ scheduledEventAttendees: [attendee('Mara', 'no'), attendee('Ana', 'yes')] });
  const { steps, updateScheduledEventRsvp, choose, send } = await show(false, 'cancel', cancelled);
  updateScheduledEventRsvp.mockRejectedValue({ graphQLErrors: [] });
  await choose('client_self');
  await send();
  expect(steps).toEqual(['Session Cancelled', { action: 'cancel', scheduledEvent: undefined }]);
});
