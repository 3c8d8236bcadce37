import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { AccountService } from '@core/account/account.service';
import { JobsService, type PostedJob } from '@domains/jobs/jobs.service';
import { putModalAround } from '@core/overlays/modal.fixture';
import { playOverlays } from '@core/overlays/overlays.fixture';
import { weekDaysOptions } from '@domains/post-jobs/post-job-object';
import { NavController } from '@ionic/angular/nav-controller';
import { beforeEach, expect, it, vi } from 'vitest';
import { publicAttributes } from '../job-attributes';
import { EditPostToLocalWorkersComponent } from './edit-post-to-local-workers.component';
import { JobForLocalWorkers } from './job-for-local-workers';

const session = (weekDay: string, startTime: string, endTime: string) => ({
  id: '7',
  weekDay,
  period: { startTime, endTime },
});
const job = {
  id: '20',
  title: 'Walks by the sea',
  jobDescription: 'Walk with me, please.',
  frequency: 'ongoing',
  scheduling: 'specific',
  supportSessionsPerWeek: 2,
  estimatedHoursPerWeek: 2.5,
  participant: { id: '1', firstName: 'mara' },
  preferredWorker: { gender: 'Female' },
  timestamps: { startTime: '2199-03-05T00:30:00+11:00' },
  jobSessions: [session('Monday', '09:00', '10:00'), session('Monday', '14:00', '15:30')],
} as unknown as PostedJob;

const closeModal = vi.fn();
const overlays = { alert: vi.fn() };
const held = signal<PostedJob | null>(null);

function open(changes: Partial<PostedJob> = {}) {
  held.set({ ...job, ...changes });
  const fixture = TestBed.createComponent(EditPostToLocalWorkersComponent);
  putModalAround(fixture, closeModal);
  const page = fixture.componentInstance;
  return { page, form: page.form, review: () => page['review']() };
}

const kept = () => held()!;

beforeEach(() => {
  vi.clearAllMocks();
  TestBed.configureTestingModule({
    providers: [
      { provide: JobsService, useValue: { weekDaysOptions } },
      { provide: JobForLocalWorkers, useValue: { job: held } },
      playOverlays(overlays),
      { provide: NavController, useValue: { navigateForward: vi.fn() } },
      { provide: AccountService, useValue: { user: { firstName: 'Mara' } } },
    ],
  });
});

it('hands a job back as it was written, on the day that the back end wrote', async () => {
  const { form, review } = open();
  expect(form.value).toMatchObject({ supportToStart: 'specificDate', supportStartDate: '2199-03-05' });
  await review();
  expect(closeModal).toHaveBeenCalledOnce();
  expect(publicAttributes(kept())).toMatchObject({
    kind: 'public',
    startDate: '2199-03-05',
    estimatedHoursPerWeek: 2.5,
    searchFilter: { basicSearch: [], advanced: { gender: 'female' } },
    jobSessions: [
      { id: '', weekDay: 'Monday', startTime: '09:00', endTime: '10:00' },
      { id: '', weekDay: 'Monday', startTime: '14:00', endTime: '15:30' },
    ],
  });
  expect(publicAttributes(kept()).searchFilter).not.toHaveProperty('suburb');
});

it('forgets what a single, flexible session has no use for', async () => {
  const { page, form, review } = open();
  form.patchValue({ frequency: 'once_off', scheduling: 'flexible' });
  page['onChangeFrequency']();
  page['onChangeScheduling']();
  await review();
  expect(publicAttributes(kept())).toMatchObject({ startDate: null, supportSessionsPerWeek: null, jobSessions: [] });
});

it.each<[string, Partial<PostedJob>]>([
  ['a short title', { title: 'Walks' }],
  ['no session a week', { supportSessionsPerWeek: 0 }],
  ['a part of a session', { supportSessionsPerWeek: 1.5 }],
  ['a quarter of an hour', { estimatedHoursPerWeek: 2.25 }],
  ['a day that is over', { timestamps: { ...job.timestamps!, startTime: '2020-01-01' } }],
  ['no days', { jobSessions: [] }],
  ['times that touch', { jobSessions: [session('Monday', '09:00', '10:00'), session('Monday', '10:00', '11:00')] }],
])('refuses %s, and leaves the job as it was', async (_, changes) => {
  const { review } = open(changes);
  const before = kept();
  await review();
  expect(overlays.alert).toHaveBeenCalledWith(expect.objectContaining({ header: 'Invalid Job' }));
  expect(kept()).toBe(before);
});
