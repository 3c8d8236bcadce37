import type { Answers } from './register-user';

/** What analytics learns about a client's way through the sign-up. */
export function clientProgress({ consumer_profile_attributes: profile, ...answers }: Answers) {
  const fundingSource = profile?.current_funding_source?.id;
  return {
    who: profile?.participant_relationship === 'Self' ? 'me' : 'friend_family',
    age_group: !answers.under18,
    location: answers.address_line_2,
    support_type: profile?.type_of_care?.name,
    payment_type: answers.is_ndis_funded ? 'NDIS Funding' : fundingSource,
    ndis_funding: fundingSource,
    hours: profile?.estimated_weekly_support_hour?.name,
  };
}

export function workerProgress({ address_line_2, carer_profile_attributes: profile }: Answers) {
  return { location: address_line_2, hours: profile?.target_work_amount?.name };
}
