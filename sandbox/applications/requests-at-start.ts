/*
 * Fills the world with job requests at its start, so that lists of applications and invitations
 * have something to show. People are looked up by e-mail name and jobs by their client, then each
 * request goes through jobs.request with a time counted back from the world's clock. The first
 * half gives the first client's two open jobs applications and invitations; the second half does
 * the same for the first worker with four other clients. Users and jobs have to be in place before
 * it runs.
 */
import { type User, Users } from '../accounts/users.ts';
import type { Job, JobRequest, Jobs } from '../jobs/records.ts';
import type { World } from '../world.ts';

const hourMs = 60 * 60 * 1000;

/** As the guided application form writes it. */
const letter = ({ firstName, lastName }: User, introduction: string, skills: string, availability: string) => {
  // A first name and one initial, so Tom Becker would be written as "Tom B.".
  const name = `${firstName} ${lastName[0]}.`;
  return `Introducing ${name}: \n${introduction}\n\nHow ${name} can provide support:\n${skills}\n\n${name}'s availability:\n${availability}`;
};

/** The first client has heard from workers in every way, and so has the first worker from clients. */
export function requestsAtStart(jobs: Jobs, world: World): void {
  // Read once, so that the check for open jobs and every sending time count from the same moment.
  const now = world.now().getTime();
  const users = world.get(Users);
  const person = (name: string) => users.named(`${name}@example.com`);
  const [mara, ana] = [person('client'), person('worker')];
  const ago = (hours: number) => new Date(now - hours * hourMs);
  // A job that closes exactly now is no longer open, since its closing time must lie after now.
  const isOpen = ({ kind, outcome, isArchived, closes }: Job) =>
    kind === 'public' && !outcome && !isArchived && closes.getTime() > now;
  const openJobs = (client: User) => jobs.all.filter(job => job.client === client && isOpen(job));

  /** How many hours ago it was sent, and how many ago it was answered. */
  const apply = (worker: User, job: Job, message: string, sent: number, more: Partial<JobRequest> = {}) =>
    jobs.request({ job, worker, by: 'worker', message, createdAt: ago(sent), ...more });

  // The cast checks nothing: the client needs at least two open jobs, taken in the order of
  // jobs.all.
  const [first, second] = openJobs(mara) as [Job, Job];
  const [tom, lucia, wei, hannah, grace] = [
    'tom.becker',
    'lucia.romano',
    'wei.zhang',
    'hannah.doyle',
    'grace.okafor',
  ].map(person) as [User, User, User, User, User];
  apply(
    tom,
    first,
    letter(
      tom,
      'I have supported people in the inner west for four years, most of them at the pool, the gym or the markets. I like to take my time, and I am told that I make a good cup of tea.',
      'I drive, my car is insured for work, and I cook what people like to eat.',
      'Monday and Wednesday mornings, and Friday afternoons.',
    ),
    30,
  );
  apply(lucia, second, 'Hello Mara, I live around the corner and would love to help you in the mornings.', 6.5 * 24);
  // The extra fields are spread last and complete the request: sent 80 hours ago and accepted 50
  // hours ago, so the answer took 30 hours.
  apply(wei, first, 'Hello, I am a nurse with ten years behind me, and free on most days.', 80, {
    state: 'accepted',
    answeredAt: ago(50),
  });
  apply(grace, second, 'Hi, I could start next week. I know showers, hoists and good company.', 100, {
    state: 'declined',
    answeredAt: ago(60),
  });
  apply(hannah, first, 'Good morning, I am available from next month on and would like to meet you.', 9 * 24);
  // The index spaces the invitations out: Tom's is 26 hours old and the other 66. Tom has also
  // applied for the first job, so he stands on both sides.
  for (const [index, worker] of [tom, person('priya.nair')].entries()) {
    jobs.request({
      job: second,
      worker,
      by: 'client',
      createdAt: ago(26 + 40 * index),
      message: 'Would this suit you?',
    });
  }

  const [joan, peter, rosa, colin] = ['joan.avery', 'peter.lam', 'rosa.silva', 'colin.frost'].map(person) as [
    User,
    User,
    User,
    User,
  ];
  const hello = 'Hello, I have supported people with similar needs for six years and live close by.';
  // Hours count backwards, so sent has to be larger than response for the answer to follow the
  // request, as with 70 and 48.
  const answered = (client: User, state: JobRequest['state'], sent: number, response: number) =>
    apply(ana, openJobs(client)[0]!, hello, sent, { state, answeredAt: ago(response) });
  answered(joan, 'accepted', 70, 48);
  answered(peter, 'declined', 90, 24);
  apply(ana, openJobs(rosa)[0]!, hello, 8 * 24);
  jobs.request({ job: openJobs(colin)[0]!, worker: ana, by: 'client', createdAt: ago(5) });
}
