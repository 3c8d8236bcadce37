import { isKnownAge } from '@core/account/ages';

/** A job as GraphQL gives it. */
export interface TitledPostedJob {
  title?: string | null;
  jobKind?: { kind?: string | null } | null;
  serviceCategories?: { name: string | null }[] | null;
  participant?: { age?: unknown } | null;
}

/** A job as the older requests give it: its services are one text. */
export interface TitledFlatJob {
  title?: string | null;
  kind?: string | null;
  services?: string | null;
  participant?: { age?: unknown } | null;
}

/** A private job may have no title: then its services and the person's age make one. */
export function titleOf(job: TitledPostedJob | TitledFlatJob, isPostedJob: boolean): string {
  const { isPrivate, names, services, age } = isPostedJob
    ? readPostedJob(job as TitledPostedJob)
    : readFlatJob(job as TitledFlatJob);
  if (!isPrivate || job.title) return job.title ?? '';
  const work = names.length > 2 ? `${names.slice(0, 2).join(', ')} and other services` : services || 'Support';
  return work + (isKnownAge(age) ? ` for ${age >= 18 ? 'an adult' : 'a child'}` : '');
}

function readPostedJob({ jobKind, serviceCategories, participant }: TitledPostedJob) {
  const names = (serviceCategories ?? []).map(({ name }) => name ?? '');
  return { isPrivate: jobKind?.kind === 'private', names, services: names.join(','), age: Number(participant?.age) };
}

function readFlatJob({ kind, services, participant }: TitledFlatJob) {
  return { isPrivate: kind === 'private', names: services?.split(',') ?? [], services, age: participant?.age };
}
