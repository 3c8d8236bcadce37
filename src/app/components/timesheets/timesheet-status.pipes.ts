import { Pipe, type PipeTransform } from '@angular/core';

const colors: Record<string, string> = {
  rejected: 'red-50',
  overdue: 'red-50',
  voided: 'red-50',
  carer_paid: 'green-50',
};

@Pipe({ name: 'timesheetStatusColor' })
export class TimesheetStatusColorPipe implements PipeTransform {
  transform(state: string | null | undefined): string {
    return colors[state ?? ''] ?? 'blue-50';
  }
}

/** A state of support hours in words, in lower case. */
@Pipe({ name: 'timesheetStatus' })
export class TimesheetStatusPipe implements PipeTransform {
  transform(state: string | null | undefined): string {
    const words = (state ?? '').replace(/_|carer/g, ' ').trim();
    return words === 'delivered' ? 'unapproved' : words;
  }
}
