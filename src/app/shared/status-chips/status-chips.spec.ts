/*
 * Renders the agreement chip and the job chips, and compares each chip as one short string of
 * colour, icon sign and label. The agreement cases go from status code to finished chip, through
 * all its pipes. The job cases vary who is looking, the worker's own status and the right to
 * reply, since these decide between one status and a set of badges.
 */
import { TestBed } from '@angular/core/testing';
import { AuthService } from '@core/session';
import { expect, it } from 'vitest';
import { AgreementStatusChipComponent } from './agreement-status-chip.component';
import { JobStatusChipsComponent, type JobWithStatus } from './job-status-chips.component';

/** Each chip as "colour label", with a "+" or "!" for its icon. */
const chipsOf = (element: HTMLElement) =>
  [...element.querySelectorAll('ion-chip')].map(chip => {
    // A chip without an icon finds nothing here and gets no sign.
    const icon = { 'zv-checkmark': '+', 'zv-alert-triangle-line': '!' }[chip.querySelector('ion-icon')?.name ?? ''];
    return `${chip.color} ${icon ?? ''}${chip.textContent!.trim()}`;
  });

it.each([
  ['requested', 'blue-50 Requested'],
  ['offer_declined', 'red-50 !Declined'],
  ['agreement_amended', 'blue-50 Changes Pending'],
  ['amendments_declined', 'green-50 +Accepted'],
  ['terminated', 'red-50 !Terminated'],
  ['Accepted', 'blue-50 New'],
  [null, 'blue-50 New'],
])('an agreement that is %j shows %j', (status, chip) => {
  const fixture = TestBed.createComponent(AgreementStatusChipComponent);
  fixture.componentRef.setInput('agreementStatus', status);
  fixture.detectChanges();
  expect(chipsOf(fixture.nativeElement)).toEqual([chip]);
});

function showJob(person: string, job: JobWithStatus | null, kind?: string): string[] {
  TestBed.configureTestingModule({
    providers: [{ provide: AuthService, useValue: { userIs: (type: string) => type === person } }],
  });
  const fixture = TestBed.createComponent(JobStatusChipsComponent);
  fixture.componentRef.setInput('job', job);
  // Left unset when there is no kind, so that the component's default, "details", holds.
  if (kind) fixture.componentRef.setInput('kind', kind);
  fixture.detectChanges();
  return chipsOf(fixture.nativeElement);
}

/**
 * The repeated "Open" is there on purpose: badges are keyed by label, so it shows once. "accepted"
 * is green only as the status of a Last Minute job, and blue as a badge.
 */
const regular: JobWithStatus = {
  badges: { details: ['Filled', 'accepted', 'not_available'], summary: ['Open', 'Open'], hours: 'Once-off' },
};

it.each([
  ['consumer', undefined, ['green-50 +Filled', 'blue-50 accepted', 'red-50 !not_available', 'grey-100 One-off']],
  ['carer', undefined, ['lilac-50 Filled', 'blue-50 accepted', 'red-50 !not_available', 'grey-100 One-off']],
  ['carer', 'summary', ['blue-50 Open', 'grey-100 One-off']],
])('a %s sees the badges of a job (%s): %j', (person, kind, chips) => {
  expect(showJob(person, regular, kind)).toEqual(chips);
});

// A pending worker who may not reply sees the client's "Filled" instead. One without any status
// falls back to the badges, although the job is a Last Minute one.
it.each([
  ['consumer', 'accepted', false, ['green-50 +Filled']],
  ['carer', 'accepted', false, ['green-50 +Accepted']],
  ['carer', 'not_available', false, ['red-50 !Not Available']],
  ['carer', 'pending', true, ['blue-50 Pending']],
  ['carer', 'pending', false, ['green-50 +Filled']],
  ['carer', undefined, true, ['lilac-50 Filled', 'blue-50 accepted', 'red-50 !not_available', 'grey-100 One-off']],
])(
  'a %s whose status is %s and who may reply (%s) sees of a Last Minute job %j',
  (person, workerStatus, reply, chips) => {
    const job = {
      ...regular,
      jobKind: { isFlex: true },
      status: { clientStatusDescription: 'Filled', workerStatus },
      workerFields: { allowActions: { reply } },
    };
    expect(showJob(person, job)).toEqual(chips);
  },
);

it.each([null, {}])('shows nothing for %j in place of a job', job => {
  expect(showJob('carer', job)).toEqual([]);
});
