import type { AccountType, RegisterUser } from './register-user';

/** The step that follows, or the rule that finds it in the answers when the person moves on. */
type Next = string | ((user: RegisterUser) => string);

export const steps: Record<AccountType, Record<string, Next>> = {
  consumer: {
    who: user => (user.getParticipant() === 'ExtendedFamily' ? 'participant-details' : 'age'),
    'participant-details': user => (user.isSelfUnder18() ? 'location' : 'age'),
    age: user => (user.isSelfUnder18() ? 'participant-details' : 'location'),
    location: 'support-type',
    'support-type': user => (user.getConsumerSupportType() === 'Post-Surgery' ? 'consumer-intended-start' : 'funding'),
    funding: user => (user.answers.is_ndis_funded ? 'ndis' : notNdisFundedNextPage(user)),
    'home-care-package-provider': user => (user.getRequestCallFromQuillby() ? 'request-call-from-quillby' : 'services'),
    'request-call-from-quillby': 'services',
    ndis: 'services',
    services: 'consumer-intended-start',
    'consumer-intended-start': 'hours',
    hours: 'details',
    details: 'preview',
    preview: 'registration-successful',
  },
  worker: {
    'worker-expectation-management': 'location',
    'worker-type': 'location',
    location: 'worker-hours',
    'worker-hours': 'worker-intended-start',
    'worker-intended-start': 'details',
    details: 'preview',
    preview: 'registration-successful',
  },
};

function notNdisFundedNextPage(user: RegisterUser): string {
  if (user.getConsumerSupportType() !== 'Aged Care') return 'services';
  const fundingSource = user.answers.consumer_profile_attributes?.current_funding_source?.id;
  if (fundingSource === 'Home Care Package') return 'home-care-package-provider';
  return fundingSource === 'Waiting For Funding' ? 'request-call-from-quillby' : 'services';
}

export function getNextStep(user: RegisterUser, type: AccountType, step: string): string {
  const next = steps[type][step]!;
  return typeof next === 'string' ? next : next(user);
}
