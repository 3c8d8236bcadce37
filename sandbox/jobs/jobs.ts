/*
 * Answers the GraphQL fields and REST calls about posted jobs. The resolvers stay thin: reading
 * goes to the search functions, changing goes to the job-change functions, and long results are
 * cut into pages by pageOf. What they share is the Jobs store of the caller's world, which holds
 * the jobs, the requests between workers and jobs, the saved jobs, the incidents and the last
 * answers. Access is decided per job, either by visibleJob for reading and reporting or by ownJob
 * where the job is fetched for its client.
 */
import { profileOf } from '../accounts/user-fields.ts';
import { asDocument } from '../common/documents.ts';
import { pageOf } from '../common/paging.ts';
import { type Caller, type Domain, NotFound, Refusal, type RestRequest, signedIn } from '../domain.ts';
import { createOrUpdateJob, ownJob, reply, updateJob, updateStatus } from './job-changes.ts';
import { jobFields } from './job-fields.ts';
import { clientJobs, recommendedWorkers, searchJobs } from './job-search.ts';
import { type Job, type JobResponseAnswer, Jobs } from './records.ts';
import { serviceKinds } from './services.ts';

const reportReasons = {
  inappropriate: 'It is inappropriate or offensive',
  contact_details: 'It contains contact details',
  not_a_job: 'It is not a support job',
  unsafe: 'It seems unsafe',
};

/** A private job shows itself only to its client and to the workers with whom it was shared. */
function visibleJob(caller: Caller, id: string): Job {
  const jobs = caller.world.get(Jobs);
  const job = jobs.byId(id);
  const user = signedIn(caller);
  // A client sees the job by being the very same user object, whatever its kind. A worker sees
  // public and flex jobs, but a private one only if some request links the two, whether the client
  // shared it or the worker replied. A missing job and a hidden one end in the same NotFound, so
  // the reply doesn't reveal that a private job exists.
  const isVisible =
    job && (job.client === user || (user.worker && (job.kind !== 'private' || jobs.between(job, user))));
  if (!isVisible) throw new NotFound('job');
  return job;
}

function report(request: RestRequest) {
  // Visibility is checked before the reason is read, so a job hidden from the caller gives
  // NotFound and no incident is stored.
  const job = visibleJob(request, request.params['id']!);
  const { reason } = request.body.incident as { reason: string };
  if (!(reason in reportReasons)) throw new Refusal('Choose a reason');
  request.world.get(Jobs).incidents.push({ job, worker: signedIn(request), reason });
  return asDocument({ reason });
}

export const domain: Domain = {
  resolvers: {
    ...jobFields,
    Query: {
      postedJob: (_, { id }, caller) => visibleJob(caller, id),
      clientPostedJobs: (_, { filters, ...paging }, caller) => pageOf(clientJobs(caller, filters), paging),
      searchJobs: (_, { task, searchFilter, ...paging }, caller) =>
        pageOf(searchJobs(caller, task, searchFilter ?? undefined), paging),
      sharedOrRepliedJobsByClient: (_, { clientId }, caller) => {
        const jobs = caller.world.get(Jobs);
        const worker = signedIn(caller);
        return jobs.all.filter(job => job.client.id === clientId && jobs.between(job, worker));
      },
      recommendedWorkers: (_, { jobId }, caller) => ({
        workers: recommendedWorkers(caller, ownJob(caller, jobId)).map(profileOf),
      }),
      shortlistItems: (_, paging, caller) => {
        // The list follows the order of the jobs in the store, not the order of saving, because
        // savedBy filters all jobs.
        const saved = caller.world.get(Jobs).savedBy(signedIn(caller));
        return pageOf(
          saved.map(job => ({ id: `saved-${job.id}`, shortlistResource: job })),
          paging,
        );
      },
      // Without a category the whole catalogue comes back. With 'personal_care', for example, just
      // that group does, each entry with isImportant true, since only 'daily_living' sets it to
      // false.
      clientPostedJobsServiceCategories: (_, { category }) =>
        serviceKinds
          .filter(kind => !category || kind.category === category)
          .map(({ code, title, details, category }) => ({
            id: code,
            title,
            details,
            isImportant: category !== 'daily_living',
          })),
      lastJobResponseAnswers: (_, { answerTypes }, caller) => {
        const answers = caller.world.get(Jobs).answers.get(signedIn(caller).id) ?? [];
        return answers.filter(({ answerType }) => answerTypes.includes(answerType));
      },
    },
    Mutation: {
      postedJobCreateUpdate: (_, { input }, caller) => ({ postedJob: createOrUpdateJob(caller, input) }),
      // The kind is written after the spread, so a kind among the attributes can't undo the change
      // to 'public'.
      convertJobToPublic: (_, { input: { id, attributes } }, caller) => ({
        postedJob: updateJob(ownJob(caller, id), { ...attributes, kind: 'public' }),
      }),
      updatePostedJobStatus: (_, { input }, caller) => {
        updateStatus(caller, input);
        return { clientMutationId: input.clientMutationId };
      },
      createJobResponseAnswer: (_, { input }, caller) => {
        const answers = input.lastJobResponseAnswerAttributes as JobResponseAnswer[];
        // Replaces the worker's whole list. An answer type that is absent from this input is no
        // longer found by lastJobResponseAnswers.
        caller.world.get(Jobs).answers.set(signedIn(caller).id, answers);
        return { jobResponseAnswers: answers };
      },
    },
  },
  routes: {
    'POST /api/v1/workers/posted_jobs/:id/posted_job_replies': request =>
      asDocument(reply(request, request.params['id']!, String(request.body.message?.message ?? ''))),
    'GET /api/v1/workers/posted_jobs/:id/incidents/new': () => asDocument({ reason_options: reportReasons }),
    'POST /api/v1/workers/posted_jobs/:id/incidents': report,
  },
};
