interface LastMinuteJob {
  id?: unknown;
  status?: { clientStatus?: string | null; workerStatus?: string | null } | null;
}

/** Where somebody finds a Last Minute job: another page once it is booked. A worker's own status decides, if there is one. */
export function lastMinuteJobPath({ id, status }: LastMinuteJob, side: 'carer' | 'consumer'): string {
  const own = side === 'carer' ? status?.workerStatus : undefined;
  const isBooked = own ? own === 'accepted' : status?.clientStatus === 'fulfilled';
  return `/flex/jobs/${isBooked ? 'booked' : 'open'}/${side}/${String(id)}`;
}
