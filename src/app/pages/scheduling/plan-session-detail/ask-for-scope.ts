import { markup } from '@core/overlays/markup';
import type { OverlaysService } from '@core/overlays/overlays.service';
import type { ScheduledEventEditOptions } from '@domains/scheduling/session-changes.generated';
import type { ScheduledEventDetail } from '@domains/scheduling/session-detail';
import { buildSessionSummary } from '@domains/scheduling/session-summary';

/** Whether a change is meant for one session of a series or also for those that follow; nothing for neither. */
export async function askForScope(
  overlays: OverlaysService,
  detail: ScheduledEventDetail,
): Promise<ScheduledEventEditOptions | undefined> {
  const alert = await overlays.alert<{ values?: ScheduledEventEditOptions }>({
    header: 'Edit planned session',
    message: questionAbout(detail),
    cssClass: 'alert-radio-group-hide-border',
    backdropDismiss: false,
    inputs: [
      { type: 'radio', label: 'This session.', value: 'single_occurrence', checked: true },
      { type: 'radio', label: 'This and all following sessions.', value: 'multiple_occurrence' },
    ],
    buttons: [
      { text: 'Cancel', role: 'cancel' },
      { text: 'Ok', role: 'confirm' },
    ],
  });
  const { data, role } = await alert.closed;
  return role === 'confirm' ? data?.values : undefined;
}

function questionAbout(detail: ScheduledEventDetail) {
  const summary = buildSessionSummary(detail, detail.recurrence.days ?? []);
  const when = summary.basicSummary.replace(/ (?=[ap]m\b)/g, '\u00a0');
  const zone = summary.sessionTimezone && ` (${summary.sessionTimezone})`;
  const repeats = summary.recurrenceSummary && `\n${summary.recurrenceSummary}`;
  const question = 'Do you want to edit this or all following sessions?';
  return markup`<b>${when}</b>${zone}${repeats}${'\n\n'}<strong>${question}</strong>`;
}
