import type { PostedJob } from '@domains/jobs/jobs.service';
import { expect, it } from 'vitest';
import { postedJobObject } from './posted-job-object';

it('reads a posted job as it was written, wherever the phone is', () => {
  const job = {
    id: '7',
    serviceCategories: [{ code: 'basic_nurse' }, { code: 'basic_meal' }, { code: 'gone' }],
    timestamps: { startTime: '2027-03-05T00:30:00+11:00' },
    jobSessions: [{ id: '1', weekDay: 'Friday', period: { startTime: '10:00', endTime: '12:00' } }],
  } as unknown as PostedJob;
  const read = postedJobObject(job, { dailyLiving: ['basic_meal'], personalCare: [] });
  expect(read).toMatchObject({
    dailyLivingSocialCommunityServices: ['basic_meal'],
    personalCareServices: [],
    supportActivities: { basic_nurse: true, basic_allied: false },
    supportStart: 'specificDate',
    supportStartDate: '2027-03-05',
  });
  expect(read.jobSessions!['friday']!.timeSlots).toHaveLength(1);
  expect(postedJobObject({ ...job, timestamps: null }, { dailyLiving: [], personalCare: [] })).toMatchObject({
    supportStart: 'asap',
    supportStartDate: '',
  });
});
