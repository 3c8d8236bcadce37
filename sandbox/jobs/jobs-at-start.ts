/*
 * Fills a new world with jobs and with the requests that belong to them. The inner function post
 * builds a job from a template and an index, and lastMinute wraps it for jobs of kind 'flex'. The
 * index drives the variety, so the same users and clock give the same jobs. Users must exist
 * before this runs, since the clients, workers and participants are taken from them, and requests
 * follow the jobs they refer to.
 */
import { type User, Users } from '../accounts/users.ts';
import { kilometresBetween } from '../places/distances.ts';
import { suburbs } from '../places/suburbs.ts';
import type { World } from '../world.ts';
import type { Job, Jobs } from './records.ts';

const hourMs = 60 * 60 * 1000;
const dayMs = 24 * hourMs;

/** Title, services, hours and sessions a week (a single time when there are no sessions), and the days. */
const posts = `
  Shopping and cooking together; meal companionship; 4; 2; Monday Thursday
  Help with showering in the morning; showering manual_handling; 5; 5; Monday Tuesday Wednesday Thursday Friday
  A companion for walks and coffee; companionship community; 3; 1; Wednesday
  Driving to physiotherapy; transport; 2; 1; Tuesday
  Support at the swimming pool; community transport; 2; 1; Saturday
  Tidying and laundry; housework; 3; 1; Friday
  Evening routine and medication; assist_med showering; 10.5; 7; Monday Tuesday Wednesday Thursday Friday Saturday Sunday
  Help on moving day; housework transport; 6; 0; Saturday
  Wound care at home; nurse; 1.5; 3; Monday Wednesday Friday
  Garden and lunch; gardening meal; 3; 1; Sunday
  Speech therapy exercises; allied companionship; 2; 2; Tuesday Thursday
  Support at a family celebration; companionship assist_eat; 5; 0; Sunday
  Full days while family is at work; showering assist_eat meal companionship; 24; 3; Monday Tuesday Wednesday
  Trips to the library and the museum; community transport companionship; 4; 1; Saturday
`
  .trim()
  .split('\n')
  .map(line => line.split(';').map(part => part.trim()) as [string, string, string, string, string]);

const jobsNearby = 45;
/**
 * With one job every 4 hours, the last (index 164) is 3 + 656 = 659 hours old, which is under the
 * 720 hours a job stays open. From index 180 on, jobs would start out expired.
 */
const jobsElsewhere = 165;
const nearbyKm = 15;

/**
 * 45 public jobs around Newtown to which workers can reply, more in the other suburbs, and of the first client a job of
 * each kind and state.
 */
export function jobsAtStart(jobs: Jobs, world: World): void {
  // Read once, so that all the times below are measured from the same moment.
  const now = world.now().getTime();
  const users = world.get(Users);
  const ago = (hours: number) => new Date(now - hours * hourMs);

  // Fields in more override those of the template. The client needs at least one participant,
  // whose first name goes into a description.
  const post = (client: User, index: number, more: Partial<Job> = {}): Job => {
    // The 14 templates repeat: index 14 uses the first one again.
    const [title, services, hours, sessions, days] = posts[index % posts.length]!;
    // Settled before the record is built because closes is derived from it, so a job given an
    // older date also closes earlier.
    const createdAt = more.createdAt ?? ago(2 + index * 5);
    const [participant] = client.participants;
    // Every third index is flexible and gets no sessions. The others start between 08:00 and 15:00
    // and last two hours: index 10 runs from 10:00 to 12:00.
    const isFlexible = index % 3 === 0;
    const startHour = 8 + (index % 8);
    const time = (hour: number) => `${String(hour).padStart(2, '0')}:00`;
    // A template with '0' sessions becomes a once-off job, and Number('0') || null stores null for
    // its sessions a week.
    return jobs.add({
      client,
      participant,
      kind: 'public',
      title,
      jobDescription: `I am looking for a reliable person. ${title} would make my week much easier.`,
      consumerDescription: `${participant!.firstName} likes music, gardens and a good story.`,
      carerDescription: 'Patient, on time, and good company.',
      services: services.split(' ').map(code => `basic_${code}`),
      frequency: sessions === '0' ? 'once_off' : 'ongoing',
      scheduling: isFlexible ? 'flexible' : 'specific',
      estimatedHoursPerWeek: Number(hours),
      supportSessionsPerWeek: Number(sessions) || null,
      timingDescription: isFlexible ? 'Any time that suits us both.' : null,
      sessions: isFlexible
        ? []
        : days.split(' ').map((weekDay, place) => ({
            id: `${index}${place}`,
            weekDay,
            startTime: time(startHour),
            endTime: time(startHour + 2),
          })),
      gender: index % 5 === 0 ? 'female' : undefined,
      postCodeGeoId: client.postCodeGeoId,
      approved: true,
      startTime: index % 2 ? new Date(now + 7 * dayMs) : null,
      endTime: null,
      closes: new Date(createdAt.getTime() + 30 * dayMs),
      ...more,
      createdAt,
    });
  };
  // Index 3 starts 11 hours from now, ends after 14 and closes after 9, two hours before the
  // start. Values in more win here as well.
  const lastMinute = (client: User, index: number, more: Partial<Job> = {}): Job => {
    const startTime = new Date(now + (8 + index) * hourMs);
    return post(client, index, {
      kind: 'flex',
      frequency: 'once_off',
      supportSessionsPerWeek: null,
      estimatedHoursPerWeek: 3,
      startTime,
      endTime: new Date(startTime.getTime() + 3 * hourMs),
      closes: new Date(startTime.getTime() - 2 * hourMs),
      ...more,
    });
  };

  const mara = users.named('client@example.com');
  const ana = users.named('worker@example.com');
  const priya = users.named('priya.nair@example.com');
  // Mara posted her jobs before a test may have restricted her.
  const neighbours = users.all.filter(
    user => user === mara || (user.client && user.approved && !user.hasActiveSoftBan),
  );
  // Clients take turns, so the jobs are spread evenly over them, all in their own postcode areas.
  const open = Array.from({ length: jobsNearby }, (_, index) => post(neighbours[index % neighbours.length]!, index));
  // A suburb at an unknown distance counts as 0 km away and is left out of the distant ones.
  const distant = suburbs.filter(
    ({ post_code_geo_id: id }) => (kilometresBetween(mara.postCodeGeoId, id) ?? 0) > nearbyKm,
  );
  // The first client gets none of the distant jobs, which keeps her own list to the nearby ones
  // and those posted for her below.
  const others = neighbours.filter(user => user !== mara);
  for (let index = 0; index < jobsElsewhere; index++) {
    const { post_code_geo_id: postCodeGeoId } = distant[index % distant.length]!;
    post(others[index % others.length]!, index, { postCodeGeoId, createdAt: ago(3 + index * 4) });
  }
  // The cast holds only while taking turns gives this client at least three of the 45 jobs; with
  // fewer, reading third.id would throw.
  const [first, second, third] = open.filter(({ client }) => client === mara) as [Job, Job, Job];
  const message = 'Hello, I have supported people with similar needs for six years and live close by.';
  jobs.request({ job: first, worker: priya, by: 'worker', message, createdAt: ago(1) });
  jobs.request({ job: second, worker: ana, by: 'client', createdAt: ago(20) });
  jobs.request({ job: third, worker: ana, by: 'worker', message, createdAt: ago(30) });
  // The key has the form that isSaved looks up: worker id, a space, job id.
  jobs.saved.add(`${ana.id} ${third.id}`);

  // searchJobs leaves this one out until it is approved.
  post(mara, 3, { approved: false });
  // Posted 45 days ago and open for 30, so it closed 15 days ago and is 'expired' without an
  // outcome.
  post(mara, 4, { createdAt: ago(45 * 24) });
  post(mara, 5, { createdAt: ago(12 * 24), outcome: 'fulfilled', reason: 'fulfilled_on_platform' });
  post(mara, 6, { createdAt: ago(15 * 24), outcome: 'cancelled', reason: 'cancelled_not_needed' });
  // Has an outcome as well, but stateOf gives 'archived' because archiving is tested first.
  post(mara, 9, { createdAt: ago(50 * 24), outcome: 'fulfilled', reason: 'fulfilled_elsewhere', isArchived: true });

  // Index 2 makes this job 12 hours old, less than the day after which a private job can be made
  // public. The job of three days below is past that limit.
  const shared = post(mara, 2, { kind: 'private', title: '' });
  jobs.request({ job: shared, worker: ana, by: 'client', createdAt: ago(3) });
  post(mara, 0, { kind: 'private', createdAt: ago(20 * 24), outcome: 'cancelled', reason: 'cancelled_by_mistake' });
  // Without an exact number hoursBand falls back to the stored 'low', and without sessions the
  // days come from partsOfDays.
  const rough: Partial<Job> = { estimatedHoursPerWeek: null, hours: 'low', supportSessionsPerWeek: null, sessions: [] };
  const older = post(mara, 1, {
    ...rough,
    kind: 'private',
    createdAt: ago(3 * 24),
    partsOfDays: ['tuesday morning', 'friday morning'],
  });
  jobs.request({ job: older, worker: priya, by: 'client', createdAt: ago(3 * 24) });

  // Still open for 9 hours with an offer that is not accepted, so its worker has the status
  // 'offered'.
  const offered = lastMinute(mara, 3);
  jobs.request({ job: offered, worker: priya, by: 'worker', message, amount: 62.5, createdAt: ago(1) });
  // Fulfilled with an accepted request: searchJobs keeps showing it to the booked worker until it
  // ends, 16 hours from now.
  const booked = lastMinute(mara, 5, { outcome: 'fulfilled' });
  jobs.request({ job: booked, worker: ana, by: 'worker', message, amount: 58, isAccepted: true, createdAt: ago(2) });
  // All four times are given because lastMinute would otherwise put the start, end and closing in
  // the future. It closed 40 hours ago without an outcome and is 'expired'.
  lastMinute(mara, 7, { createdAt: ago(72), closes: ago(40), startTime: ago(38), endTime: ago(35) });
  // Up to four clients get an open Last Minute job each, starting 8 to 11 hours from now.
  for (const [index, neighbour] of neighbours.slice(1, 5).entries()) lastMinute(neighbour, index);
}
