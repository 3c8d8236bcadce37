/*
 * Tests the jobs service against a faked API, so that only its own shaping of requests and answers
 * is at work. Titles and week days are worked out without a request. Reasons and replies run
 * through the faked query and post, whose results each test sets beforehand.
 */
import { TestBed } from '@angular/core/testing';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { ApiService } from '@core/api';
import { playOverlays } from '@core/overlays/overlays.fixture';
import { JobsService } from './jobs.service';
import { postedJobDocument } from './posted-job.generated';

describe('the shared service of posted jobs', () => {
  const api = { gqlQuery: vi.fn(), post: vi.fn() };
  let jobs: JobsService;

  beforeEach(() => {
    vi.resetAllMocks();
    TestBed.configureTestingModule({
      providers: [{ provide: ApiService, useValue: api }, playOverlays()],
    });
    jobs = TestBed.inject(JobsService);
  });

  // The ages 1, 2, 149 and 150 mark the borders: 2 and 149 are worded, 1 and 150 are left out. A
  // GraphQL age is turned into a number first, so "18" counts as an adult, and null becomes 0,
  // which is left out too. Two services are joined by a bare comma, but the first two of three by
  // a comma and a space.
  it.each<[title: string | null, kind: string, services: string[], age: unknown, expected: string]>([
    [null, 'private', [], 30, 'Support for an adult'],
    ['', 'private', ['Meals', 'Transport'], 10, 'Meals,Transport for a child'],
    [null, 'private', ['Meals', 'Transport', 'Garden'], null, 'Meals, Transport and other services'],
    [null, 'private', ['Meals'], '18', 'Meals for an adult'],
    [null, 'private', ['Meals'], 1, 'Meals'],
    [null, 'private', ['Meals'], 2, 'Meals for a child'],
    [null, 'private', ['Meals'], 149, 'Meals for an adult'],
    [null, 'private', ['Meals'], 150, 'Meals'],
    ['Own title', 'private', ['Meals'], 30, 'Own title'],
    ['Own title', 'public', [], 30, 'Own title'],
  ])('calls a job with title %j, kind %s, services %j and age %j "%s"', (title, kind, services, age, expected) => {
    const serviceCategories = services.map(name => ({ name }));
    expect(jobs.generateTitle({ title, jobKind: { kind }, serviceCategories, participant: { age } }, true)).toBe(
      expected,
    );
  });

  it('asks for a job without naming types that the back end may call otherwise', () => {
    // Collects every type condition and every use of the word "fragment" in the query text. A new
    // fragment, or a condition on another type, makes the set differ.
    expect(new Set(postedJobDocument.match(/\bon \w+|fragment/g))).toEqual(new Set(['on WorkerProfile']));
  });

  it('reads the services of an older record from one text, and its age only when it is a number', () => {
    // The age is a text here, and a flat job's age is not converted, so the title ends without
    // "for an adult".
    const job = { kind: 'private', title: '', services: 'Meals, Transport', participant: { age: '30' } };
    // Two services are not cut, so their text is used just as it came. With three, the text is
    // split at the bare commas, so " Transport" keeps its space and the joined title has two
    // spaces after the first comma.
    expect(jobs.generateTitle(job)).toBe('Meals, Transport');
    expect(jobs.generateTitle({ ...job, services: 'Meals, Transport, Garden', participant: { age: 7 } })).toBe(
      'Meals,  Transport and other services for a child',
    );
  });

  it('names a whole week by its ends, and else the days that have a key', () => {
    const days = jobs.weekDaysOptions.map(({ day }) => day);
    const week = Object.fromEntries(days.map(day => [day, [{}]]));
    expect(jobs.getJobSessionTimeSlotsWeekDays(week)).toBe('Monday-Sunday');
    // Sunday has a key but no sessions, so the week is not whole, yet all seven days are listed.
    expect(jobs.getJobSessionTimeSlotsWeekDays({ ...week, Sunday: [] })).toBe(days.join(', '));
    expect(jobs.getJobSessionTimeSlotsWeekDays({ Monday: [{}], Wednesday: [{}] })).toBe('Monday, Wednesday');
  });

  it('offers only the reasons of the kind that was asked for', async () => {
    // "fulfilledish_no" begins with the same letters, but its first word differs, so a plain
    // prefix test would wrongly let it in.
    const enumValues = ['fulfilled_here', 'cancelled_late', 'fulfilled', 'fulfilledish_no'].map(name => ({ name }));
    api.gqlQuery.mockResolvedValue({ __type: { enumValues } });
    expect((await jobs.getFulfillCancelReasons('fulfilled')).map(({ name }) => name)).toEqual([
      'fulfilled_here',
      'fulfilled',
    ]);
  });

  it('gives what an application was answered with, and fails without an answer', async () => {
    const body = { message: { to: '1', title: 'Meals', message: 'Hello' } };
    // A post that resolves to nothing must reject, marked as an ended request, before anything
    // reads its data.
    api.post.mockResolvedValueOnce(undefined);
    await expect(jobs.reply('7/8', body)).rejects.toMatchObject({ requestEnded: true });
    api.post.mockResolvedValueOnce({ data: { id: 1 } });
    expect(await jobs.reply('7/8', body)).toEqual({ id: 1 });
    // The slash in the id has to be escaped, or it would split the path into one more segment.
    expect(api.post.mock.lastCall?.[0]).toBe('/api/v1/workers/posted_jobs/7%2F8/posted_job_replies.json');
  });
});
