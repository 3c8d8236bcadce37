import type { Assessment } from '@domains/assessments/assessment.service';
import { dateText } from '@core/dates';

export function weekTitle(assessment?: Assessment): string {
  return assessment ? `${assessment.isFirstWeekly ? 'First' : 'Second'} week evaluation` : 'Weekly evaluation';
}

export function periodOf(assessment?: Assessment): string {
  if (!assessment) return '';
  const [start, end] = [assessment.periodStartDate, assessment.periodEndDate].map(day =>
    dateText(day, 'evaluation').replace(' ', '\u00a0'),
  );
  return `For ${assessment.agreement?.otherUser.firstName}, ${start} to ${end}`;
}
