import type { ConversationToShareJob } from '../jobs/job-sharing.service';
import type { JobType, PostJobObject } from './post-job-object';

export interface RefusedField {
  formControlName: string;
  errorMessage: string;
}

interface Written {
  jobType: JobType;
  /** For whom a private job is. */
  workerId?: string | null;
  /** Where it will be shared: other chats may be opened meanwhile. */
  conversation?: ConversationToShareJob | null;
  /** Absent before the first answer. */
  job?: Readonly<PostJobObject>;
  draftId?: string;
  /** What the back end refused when the job was to be posted. */
  refused?: readonly RefusedField[];
  /** The last save failed. */
  isUnsaved?: boolean;
}

type State =
  | { state: 'none' }
  /** A new public job, until the back end has made drafts of its first answers. Nothing of it is saved. */
  | { state: 'begun'; supportActivityId?: string }
  /** Saved with each change. */
  | { state: 'draft' }
  /** A private job that exists already, and only has to be shared. */
  | { state: 'unshared'; jobId: string }
  /** A posted job whose texts are changed. Nothing of it is kept as a draft. */
  | { state: 'posted' };

/** The job that a client is writing, as far as it has come. */
export type WrittenJob = Readonly<Written & State>;
