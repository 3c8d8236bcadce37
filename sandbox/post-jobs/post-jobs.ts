/*
 * Lets clients keep drafts of jobs and describe the support they need. Both mutations look things
 * up among what belongs to the signed-in client. Saving a support activity also goes through
 * makeDrafts, which may replace the drafts that came from it. When a draft's postedJob is asked
 * for, its content is parsed and handed to createOrUpdateJob.
 */
import type { ClientRecord, User } from '../accounts/users.ts';
import { written } from '../common/times.ts';
import { type Caller, type Domain, NotFound, Refusal, signedIn } from '../domain.ts';
import { createOrUpdateJob } from '../jobs/job-changes.ts';
import { questions } from '../jobs/questions.ts';
import { JobDrafts, type SupportActivity, type UserDraft } from './drafts.ts';
import { canSplit, makeDrafts } from './split.ts';

interface DraftInput {
  action: 'create' | 'update' | 'delete';
  attributes: { id?: number | null; kind: UserDraft['kind']; content?: string };
}

interface ActivityInput {
  attributes: Pick<SupportActivity, 'majorActivities' | 'minorActivities' | 'splitAccepted'> & { id?: string };
}

/**
 * Gives back the draft that was created, updated or removed, or undefined when there was none to
 * delete.
 */
function changeDraft(caller: Caller, { action, attributes: { id, kind, content = '' } }: DraftInput) {
  const client = signedIn(caller);
  const drafts = caller.world.get(JobDrafts);
  const own = drafts.of(client, kind);
  // The input has the id as a number and the store as text. A missing id turns into 'undefined'
  // here and matches nothing.
  const named = own.find(draft => draft.id === String(id));
  if (action === 'delete') {
    const [newest] = own;
    // Leaving the id out deletes the newest draft of this kind; null or an id that is not found
    // deletes nothing.
    const draft = named ?? (id === undefined ? newest : undefined);
    if (draft) drafts.remove(draft);
    return draft;
  }
  if (action === 'update') {
    if (!named) throw new NotFound('draft');
    return Object.assign(named, { content, updatedAt: caller.world.now() });
  }
  // A client has one private draft at a time, so a new one takes the place of those before it.
  // Other kinds pile up.
  if (kind === 'postedJobPrivate') for (const draft of own) drafts.remove(draft);
  return drafts.add({ client, kind, content });
}

function changeActivity(caller: Caller, { attributes: { id, ...changes } }: ActivityInput): SupportActivity {
  const client = signedIn(caller);
  const drafts = caller.world.get(JobDrafts);
  const known = drafts.activities.find(activity => activity.id === id && activity.client === client);
  // Another client's activity gets the same answer as one that does not exist.
  if (id && !known) throw new NotFound('support activity');
  // Has to come before the assignment below, so that a refused input leaves a known activity as it
  // was.
  if (!changes.majorActivities.length) throw new Refusal('Choose what kind of support you need');
  // Fields that the input leaves out keep their values, so an earlier answer about splitting lasts
  // until a new one is sent.
  const activity = known ? Object.assign(known, changes) : drafts.addActivity({ client, ...changes });
  makeDrafts(drafts, activity);
  return activity;
}

type Profile = ClientRecord & { user: User };

export const domain: Domain = {
  resolvers: {
    Query: {
      userDraft: (_, { kind, id }, caller) => {
        const own = caller.world.get(JobDrafts).of(signedIn(caller), kind);
        // Without an id this is the draft changed last, since the list comes newest first.
        return id ? own.find(draft => draft.id === id) : own[0];
      },
      userDrafts: (_, { kind }, caller) => caller.world.get(JobDrafts).of(signedIn(caller), kind),
      clientPostedJobStaticQuestions: (_, { page }) => questions[page],
    },
    Mutation: {
      userDraft: (_, { input }, caller) => ({ userDraft: changeDraft(caller, input) }),
      supportActivity: (_, { input }, caller) => ({ supportActivity: changeActivity(caller, input) }),
    },
    UserDraft: {
      createdAt: ({ createdAt }: UserDraft) => written(createdAt),
      updatedAt: ({ updatedAt }: UserDraft) => written(updatedAt),
      postedJob: ({ content }: UserDraft, _, caller) => {
        // Only jobObj goes on to the job, without the two flags that contentOf also writes; the
        // navigationTracker stays behind. Content without a jobObj makes this throw.
        const { basicSocial, basicPersonal, ...attributes } = JSON.parse(content).jobObj;
        return createOrUpdateJob(caller, { action: 'new', attributes });
      },
    },
    SupportActivity: {
      canSplit,
      userDrafts: (activity: SupportActivity, _, { world }) => ({ nodes: world.get(JobDrafts).ofActivity(activity) }),
    },
    ClientProfile: {
      participantAttributes: ({ user }: Profile) => user.participants[0],
      participantAddressLine1: ({ user }: Profile) => user.addressLine1,
      participantAddressLine2: ({ user }: Profile) => user.suburb,
      participantState: ({ user }: Profile) => user.state,
      participantPostcode: ({ user }: Profile) => user.postcode,
    },
  },
};
