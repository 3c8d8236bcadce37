import { inject, Service } from '@angular/core';
import { type ResolveFn, Router } from '@angular/router';
import { ServicesProvider } from '@core/rest/services-provider';
import { AuthService } from '@core/session';
import { defaultIfEmpty, firstValueFrom } from 'rxjs';

/** What the list is asked for, and the notes in its place. */
export type TimesheetSegment = 'approved' | 'delivered' | 'shift-notes';

export interface TimesheetDetail {
  filter: TimesheetSegment;
  /** The worker has never logged any hours, and reads what they need for it. */
  showCustomBlankSlate: boolean;
}

/** The page reads what it opens with only once: who comes back to it waits for nothing. */
@Service()
export class OpenTimesheetsTab {
  isOpen = false;
}

/** Chooses the list that is open at first: workers see what waits only when something does. */
export const TimesheetsTabResolver: ResolveFn<TimesheetDetail> = async () => {
  const section = inject(Router).currentNavigation()?.extras.state?.['section'] as TimesheetSegment | undefined;
  const isCarer = inject(AuthService).userIs('carer');
  const servicesProvider = inject(ServicesProvider);
  if (section) return { filter: section, showCustomBlankSlate: false };
  if (!isCarer || inject(OpenTimesheetsTab).isOpen) return { filter: 'delivered', showCustomBlankSlate: false };
  const count = await firstValueFrom(servicesProvider.getTimesheetCount().pipe(defaultIfEmpty(undefined)));
  if (!count) return { filter: 'delivered', showCustomBlankSlate: false };
  const { approved = -1, pending = -1 } = count;
  return {
    filter: pending > 0 && approved >= 0 ? 'delivered' : 'approved',
    showCustomBlankSlate: approved === 0 && pending === 0,
  };
};
