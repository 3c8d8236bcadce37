import { getSpecificScheduleOptions } from '@core/options/option-lists';

/** The chosen parts of days in words, a line for each day, in the order in which a person chose them. */
export function preferredDays(times: string[], isSpecific: boolean) {
  const chosen = getSpecificScheduleOptions().flatMap(({ name: day, value: parts }) =>
    parts.map(({ name, value }) => ({ day, session: `${name}s`, value })),
  );
  const sessions: Record<string, string[]> = {};
  for (const time of isSpecific ? times : []) {
    const part = chosen.find(({ value }) => value === time);
    if (part) (sessions[part.day] ??= []).push(part.session);
  }
  const details = Object.entries(sessions).map(([day, parts]) => ({ day, session: parts.join(', ') }));
  return { details, summary: '', times };
}

/** As the back end takes them: "required_monday_morning" is the morning of `mondayTimes`. */
export function daysAndTimesOf(times: readonly string[]): Record<string, Record<string, boolean>> {
  const week: Record<string, Record<string, boolean>> = {};
  for (const time of times) {
    const [, day = '', part = ''] = time.split('_');
    (week[`${day}Times`] ??= {})[part] = true;
  }
  return week;
}
