import { inject } from '@angular/core';
import { reasonIn } from '@core/api';
import { ShownRecord } from '@core/lists/shown-record';
import { timesAskedAbout } from '@domains/scheduling/planned-session';
import { SchedulingService, type SessionRecord } from '@domains/scheduling/scheduling.service';

type Options = ConstructorParameters<typeof ShownRecord<SessionRecord>>[1];

/** The session of a page or a dialog. */
export function injectSessionRecord(key: () => string, options?: Options): ShownRecord<SessionRecord> {
  const scheduling = inject(SchedulingService);
  return new ShownRecord<SessionRecord>(() => scheduling.getScheduleEventDetail(key()), {
    changedTitle: 'This session has changed',
    words: failure => ({ header: reasonIn(failure) ?? 'An error occurred.' }),
    agreedTo: event => timesAskedAbout(event, scheduling.getAttendeesAndScheduleByMe(event)),
    ...options,
  });
}
