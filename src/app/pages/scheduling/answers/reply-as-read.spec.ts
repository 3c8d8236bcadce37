import { TestBed } from '@angular/core/testing';
import { playOverlays } from '@core/overlays/overlays.fixture';
import { SchedulingService } from '@domains/scheduling/scheduling.service';
import { attendee, playScheduling, session } from '@domains/scheduling/sessions.fixture';
import { expect, it, vi } from 'vitest';
import { injectReplyAsRead } from './reply-as-read';

const read = session();
const moved = { ...read, startingAt: '2027-01-05T14:00:00+11:00' };
const cancelled = { ...read, scheduledEventAttendees: [attendee('Mara', 'no'), attendee('Ana', 'yes')] };
const gone = { graphQLErrors: [{ message: '', extensions: { code: 'RECORD_NOT_FOUND' } }] };

it.each([
  ['nothing of one that is as it was', 'yes', read, []],
  ['that it was moved meanwhile', 'yes', moved, ['just before your answer']],
  ['that it was moved meanwhile, after a no', 'no', moved, ['just before your answer']],
  ['that it was cancelled meanwhile', 'yes', cancelled, ['just before your answer']],
  ['that there is none any more', 'yes', gone, ['not as it was']],
] as const)('tells %s', async (_, rsvp, answer, told) => {
  const alert = vi.fn(async (_: { message: string }) => ({ closed: Promise.resolve() }));
  const updateScheduledEventRsvp = async () => {
    if (answer === gone) throw gone;
    return answer;
  };
  const scheduling = { ...playScheduling('Ana'), isAsShown: async () => true, updateScheduledEventRsvp };
  TestBed.configureTestingModule({
    providers: [playOverlays({ alert }), { provide: SchedulingService, useValue: scheduling }],
  });
  const reply = TestBed.runInInjectionContext(injectReplyAsRead);
  expect(await reply(read, { rsvp, editOption: 'single_occurrence' })).toBe(answer === gone ? undefined : answer);
  expect(alert.mock.calls.map(([{ message }]) => message)).toEqual(told.map(words => expect.stringContaining(words)));
});

it('knows a no again that has arrived, though its answer was lost', async () => {
  const alert = vi.fn();
  const declined = session({ scheduledEventAttendees: [attendee('Mara', 'yes'), attendee('Ana', 'no')] });
  const scheduling = {
    ...playScheduling('Ana'),
    isAsShown: vi.fn(async () => true),
    updateScheduledEventRsvp: vi.fn().mockRejectedValue({ graphQLErrors: [] }),
    getScheduleEventDetail: vi.fn().mockRejectedValueOnce([]).mockResolvedValue(declined),
  };
  TestBed.configureTestingModule({
    providers: [playOverlays({ alert }), { provide: SchedulingService, useValue: scheduling }],
  });
  const reply = TestBed.runInInjectionContext(injectReplyAsRead);
  const no = { rsvp: 'no', editOption: 'single_occurrence' } as const;
  await expect(reply(read, no)).rejects.toEqual({ graphQLErrors: [] });
  expect(await reply(read, no)).toMatchObject(declined);
  expect(scheduling.updateScheduledEventRsvp).toHaveBeenCalledTimes(1);
  expect(alert).not.toHaveBeenCalled();
});
