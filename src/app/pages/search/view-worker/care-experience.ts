import type { WorkerProfile } from '@domains/workers/profile-search.service';

type Areas = Omit<NonNullable<WorkerProfile['careExperienceAndKnowledge']>, 'summary'>;
export type CareExperience = NonNullable<Areas[keyof Areas]>;

/** The areas in which workers tell what they know, in the order of the page. */
export const careExperienceKeys: { key: keyof Areas; title: string }[] = [
  { key: 'agedCare', title: 'Aged care' },
  { key: 'chronicMedicalCondition', title: 'Chronic medical conditions' },
  { key: 'disability', title: 'Disability' },
  { key: 'mentalHealth', title: 'Mental health' },
];

export const experienceIcon = ({ kind }: CareExperience) =>
  kind === 'both' || kind === 'professional' ? 'zv-people-line' : 'zv-person-line';

export const bothKinds = 'Professional and personal experience';
