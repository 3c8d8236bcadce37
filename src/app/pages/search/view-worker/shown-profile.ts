import type { WorkerProfile } from '@domains/workers/profile-search.service';
import { inWords } from '@domains/workers/rate-names';

type Rates = NonNullable<WorkerProfile['rates']>;
type OfferedServices = NonNullable<WorkerProfile['offeredServices']>;

/** A worker's profile as the page shows it. */
export interface ShownProfile extends Omit<WorkerProfile, 'rates' | 'offeredServices'> {
  rates: Rates;
  /** `icon` asks for a shield: these ask for care. */
  offeredServices: (OfferedServices[number] & { icon: boolean })[];
  medicationServices: { assist: boolean; manage: boolean };
}

const careful = [
  'Assist with Medication',
  'Manual Transfer and Mobility',
  'Hoist & Transfer',
  'Assistance with Eating',
];

export function prepareProfile(profile: WorkerProfile): ShownProfile {
  return {
    ...profile,
    ...updateOfferedServices(profile.offeredServices ?? []),
    rates: removeWeekendRate(profile.rates ?? []).map(convertRateName),
  };
}

function updateOfferedServices(services: OfferedServices) {
  const offers = (wanted: string) => services.some(({ name }) => name?.toLowerCase() === wanted);
  return {
    offeredServices: services.map(service => ({ ...service, icon: careful.includes(service.name ?? '') })),
    medicationServices: { assist: offers('assist with medication'), manage: offers('medication management') },
  };
}

/** Saturdays and Sundays have rates of their own. */
const removeWeekendRate = (rates: Rates) => rates.filter(({ rateName }) => rateName !== 'Weekend');

const convertRateName = (rate: Rates[number]) => ({ ...rate, rateName: inWords(rate.rateName ?? '') });
