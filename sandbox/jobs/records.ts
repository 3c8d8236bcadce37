import { createHash } from 'node:crypto';
import type { Participant, User } from '../accounts/users.ts';
import { requestsAtStart } from '../applications/requests-at-start.ts';
import type { World } from '../world.ts';
import { jobsAtStart } from './jobs-at-start.ts';
import type { JobAnswers } from './questions.ts';

export interface JobSession {
  id: string;
  weekDay: string;
  startTime: string | null;
  endTime: string | null;
}

export type HoursBand = 'low' | 'med' | 'high' | 'full_time';

export interface Job extends JobAnswers {
  id: string;
  uuid: string;
  client: User;
  participant?: Participant;
  kind: 'public' | 'private' | 'flex';
  title: string;
  jobDescription: string;
  consumerDescription: string;
  carerDescription: string;
  /** Codes of `serviceKinds`. */
  services: string[];
  /** The planned session for which it seeks a replacement. */
  replacementFor?: string;
  frequency: 'ongoing' | 'once_off';
  scheduling: 'flexible' | 'specific';
  /** Null when only the band of its hours is known. */
  estimatedHoursPerWeek: number | null;
  hours?: HoursBand;
  supportSessionsPerWeek: number | null;
  timingDescription: string | null;
  sessions: JobSession[];
  /** Parts of days in place of sessions, such as "monday morning". */
  partsOfDays?: string[];
  gender?: string;
  postCodeGeoId: string;
  /** A moderator has read it. */
  approved: boolean;
  createdAt: Date;
  startTime: Date | null;
  endTime: Date | null;
  /** From this moment on no worker can answer. */
  closes: Date;
  outcome?: 'fulfilled' | 'cancelled';
  reason?: string;
  isArchived: boolean;
}

/** Somebody wants to bring a worker and a job together: the worker who applied, or the client who shared it. */
export interface JobRequest {
  uuid: string;
  /** What the one who was asked said. */
  state: 'pending' | 'accepted' | 'declined';
  job: Job;
  worker: User;
  by: 'worker' | 'client';
  createdAt: Date;
  answeredAt?: Date;
  message?: string;
  /** Of a Last Minute job: dollars per hour. */
  amount?: number;
  isAccepted?: boolean;
}

export interface JobResponseAnswer {
  answerType: string;
  content: string;
}

const uuidOf = (name: string) => createHash('sha256').update(name).digest('hex').slice(0, 32);

export class Jobs {
  readonly all: Job[] = [];
  readonly requests: JobRequest[] = [];
  /** By worker and job. */
  readonly saved = new Set<string>();
  /** Last Minute jobs that workers declined, likewise. */
  readonly refusedBy = new Set<string>();
  readonly incidents: { job: Job; worker: User; reason: string }[] = [];
  /** What each worker wrote last, by the worker's id. */
  readonly answers = new Map<string, JobResponseAnswer[]>();
  private readonly world: World;

  constructor(world: World) {
    this.world = world;
    jobsAtStart(this, world);
    requestsAtStart(this, world);
  }

  byId(id: string): Job | undefined {
    return this.all.find(job => job.id === id);
  }

  add(job: Omit<Job, 'id' | 'uuid' | 'createdAt' | 'isArchived'> & Partial<Job>): Job {
    const id = String(20_001 + this.all.length);
    const uuid = uuidOf(`job ${id}`);
    const added = { id, uuid, createdAt: this.world.now(), isArchived: false, ...job };
    this.all.push(added);
    return added;
  }

  request(request: Omit<JobRequest, 'createdAt' | 'uuid' | 'state'> & Partial<JobRequest>): JobRequest {
    const uuid = uuidOf(`request ${this.requests.length}`);
    const added: JobRequest = { uuid, state: 'pending', createdAt: this.world.now(), ...request };
    this.requests.push(added);
    return added;
  }

  savedBy({ id }: User): Job[] {
    return this.all.filter(job => this.saved.has(`${id} ${job.id}`));
  }

  repliesTo(job: Job): JobRequest[] {
    return this.requests.filter(request => request.job === job && request.by === 'worker');
  }

  sharesOf(job: Job): JobRequest[] {
    return this.requests.filter(request => request.job === job && request.by === 'client');
  }

  /** The worker's own answer, else the client's offer to the worker. */
  between(job: Job, worker: User): JobRequest | undefined {
    const own = this.requests.filter(request => request.job === job && request.worker.id === worker.id);
    return own.find(({ by }) => by === 'worker') ?? own[0];
  }
}
