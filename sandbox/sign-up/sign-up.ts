import { isBannedEmail } from '../accounts/account-changes.ts';
import { type User, Users } from '../accounts/users.ts';
import { asDocument } from '../common/documents.ts';
import { Answer, type Domain, Refusal } from '../domain.ts';
import { rate } from '../passwords/passwords.ts';
import { isBanned } from '../phone-numbers/numbers.ts';
import { voucherOf } from './vouchers.ts';

interface SignUp {
  account_type: 'Consumer' | 'Carer';
  contact_phone: string;
  email: string;
  first_name: string;
  last_name: string;
  password: string;
  address_line_2: string;
  consent_to_collect_sensitive_information: boolean;
  voucher_code?: string;
  consumer_profile_attributes?: {
    participant_relationship: string;
    participants_attributes?: { first_name: string; last_name: string }[];
    type_of_care: string;
    estimated_weekly_support_hour: string;
    funding_source_id?: number;
    age_of_receiver: number;
  };
}

const fundingSources = ['', 'ndis_self_managed', 'ndis_plan_managed', 'ndis_agency_managed', 'home_care_package'];

function reasonToRefuse(account: SignUp): string | undefined {
  const { email, first_name, last_name, password, contact_phone, voucher_code } = account;
  if (!first_name || !last_name || !email || !password) return 'Some details are missing';
  if (!account.consent_to_collect_sensitive_information) return 'Consent is missing';
  if (isBannedEmail(email)) return 'This email is banned';
  if (isBanned(contact_phone)) return 'This phone number is banned';
  if (password.length < 8) return rate(password).msg;
  return voucher_code && !voucherOf(voucher_code) ? 'This voucher is not valid' : undefined;
}

/** What nobody has checked yet is not approved, and the number has still to be verified. */
function recordOf(account: SignUp): Partial<User> {
  const { first_name: firstName, last_name: lastName, consumer_profile_attributes: client } = account;
  const person: Partial<User> = {
    firstName,
    lastName,
    password: account.password,
    contactPhone: account.contact_phone,
    suburb: account.address_line_2,
    approved: false,
    contactPhoneVerified: false,
    viewedPostNewJobPrompt: false,
  };
  if (!client) return person;
  const [participant = { first_name: firstName, last_name: lastName }] = client.participants_attributes ?? [];
  return {
    ...person,
    participants: [
      {
        id: '1',
        firstName: participant.first_name,
        lastName: participant.last_name,
        age: client.age_of_receiver,
        gender: 'NotDisclosed',
      },
    ],
    client: {
      typeOfCare: client.type_of_care,
      participantRelationship: client.participant_relationship,
      fundingSourceCode: fundingSources[client.funding_source_id ?? 0] || 'other',
      ndisNumber: undefined,
      estimatedWeeklySupportHour: client.estimated_weekly_support_hour,
    } as User['client'],
  };
}

export const domain: Domain = {
  routes: {
    'POST /users': ({ world, body }) => {
      const account = body.user as SignUp;
      const reason = reasonToRefuse(account);
      if (reason) throw new Refusal(reason, { code: 'VALIDATION_ERROR' });
      const users = world.get(Users);
      if (users.byEmail(account.email)) {
        world.outbox.push({ kind: 'mail', to: account.email, text: 'You have an account already. Log in with it.' });
        return {};
      }
      users.add(account.email, `${account.first_name} ${account.last_name}`, account.account_type, recordOf(account));
      return new Answer(201, {});
    },
    'GET /api/v1/vouchers/validate_voucher': ({ query }) => {
      const voucher = voucherOf(query.get('voucher_code'));
      return voucher ? asDocument(voucher) : new Answer(404, { errors: [{ title: 'voucher', detail: ['not found'] }] });
    },
  },
};
