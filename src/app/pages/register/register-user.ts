import { placeholderAges } from '@core/account/ages';
import type { Suburb } from '@shared/auto-complete/auto-complete.service';

export type AccountType = 'consumer' | 'worker';

/** One answer of a question: what the back end knows, and what the person reads. */
export interface AnswerOption<Id = string> {
  id: Id;
  name: string;
}

export interface Voucher {
  voucher_code: string;
  /** In dollars. */
  amount?: number;
  legals?: string;
  legals_url?: string;
}

export interface ParticipantName {
  first_name: string;
  last_name: string;
}

export interface ConsumerAnswers {
  /** The last one is the guardian of an account holder under 18. */
  participant_relationship?: 'Self' | 'ExtendedFamily' | 'LegalRepresentativeAdvocate';
  participants_attributes?: ParticipantName[];
  type_of_care?: AnswerOption;
  current_funding_source?: AnswerOption | null;
  self_managed_home_care_provider?: AnswerOption<boolean>;
  request_call_from_quillby?: AnswerOption<boolean>;
  services_required?: string[];
  intent_to_start_receiving_support?: AnswerOption;
  estimated_weekly_support_hour?: AnswerOption;
}

export interface WorkerAnswers {
  target_work_amount?: AnswerOption;
  intent_to_start_working?: AnswerOption;
}

/** What a visitor has answered so far. What nobody has answered yet is absent. */
export interface Answers {
  account_type?: AccountType;
  consumer_profile_attributes?: ConsumerAnswers;
  carer_profile_attributes?: WorkerAnswers;
  under18?: boolean;
  is_ndis_funded?: boolean;
  suburb?: Suburb;
  postcode?: string;
  address_line_2?: string;
  first_name?: string;
  last_name?: string;
  contact_phone?: string;
  email?: string;
  password?: string;
  found_us?: string;
  re_captcha?: string;
  consent_to_collect_sensitive_information?: boolean;
  opt_in_marketing?: boolean;
  voucher_code?: string;
  voucher?: Voucher | null;
  userAlreadyExist?: boolean;
}

/** What pays for support, by the id of its option. Private payment and waiting for funding have none. */
const fundingSourceIds: Record<string, number | undefined> = {
  'Self Managed NDIS Funding': 1,
  'Plan Managed NDIS Funding': 2,
  'NDIA Managed NDIS Funding': 3,
  'Home Care Package': 4,
  'State Based Disability funding - self managed': 5,
  'State Based Disability funding - Financial intermediary': 6,
  Other: 7,
};

/** The visitor's answers, what follows from them, and how the back end wants them. */
export class RegisterUser {
  constructor(readonly answers: Answers = {}) {}

  /** A record joins the stored one of its name, field by field; any other value takes the place of the stored one. */
  updateProperties(fields: Answers): void {
    const answers = this.answers as Record<string, unknown>;
    for (const [name, value] of Object.entries(fields)) {
      const stored = answers[name];
      if (isRecord(value) && isRecord(stored)) Object.assign(stored, value);
      else answers[name] = value;
    }
  }

  getParticipant(): string {
    return this.answers.consumer_profile_attributes?.participant_relationship ?? '';
  }

  /** The account holder is the one who receives support, and needs a guardian. */
  isSelfUnder18(): boolean {
    return ['Self', 'LegalRepresentativeAdvocate'].includes(this.getParticipant()) && !!this.answers.under18;
  }

  getConsumerSupportType(): string {
    return this.answers.consumer_profile_attributes?.type_of_care?.id ?? '';
  }

  /** Whoever has no provider yet is asked whether one may call. */
  getRequestCallFromQuillby(): boolean {
    return this.answers.consumer_profile_attributes?.self_managed_home_care_provider?.id === false;
  }

  getAccountName(): string {
    return this.answers.account_type === 'worker' ? 'Carer' : 'Consumer';
  }

  /** The body of the request that creates the account. */
  getAPIPostData() {
    const { answers } = this;
    return {
      user: {
        account_type: this.getAccountName(),
        contact_phone: answers.contact_phone,
        email: answers.email?.toLowerCase(),
        first_name: answers.first_name,
        found_us: answers.found_us,
        last_name: answers.last_name,
        password: answers.password,
        postcode: answers.postcode,
        address_line_2: answers.address_line_2,
        opt_in_marketing: answers.opt_in_marketing,
        consent_to_collect_sensitive_information: answers.consent_to_collect_sensitive_information,
        voucher_code: answers.voucher_code,
        ...(answers.account_type === 'worker'
          ? { carer_profile_attributes: getAPIAttributes(answers.carer_profile_attributes) }
          : { consumer_profile_attributes: this.getConsumerAttributes() }),
      },
    };
  }

  private getConsumerAttributes() {
    const profile = this.answers.consumer_profile_attributes;
    return {
      ...getAPIAttributes(profile),
      funding_source_id: fundingSourceIds[profile?.current_funding_source?.id ?? ''],
      age_of_receiver: placeholderAges[this.answers.under18 ? 'child' : 'adult'],
    };
  }
}

const isRecord = (value: unknown): value is object =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

/** Options are sent by their id alone. */
const getAPIAttributes = (record: object = {}): Record<string, unknown> =>
  Object.fromEntries(
    Object.entries(record).map(([name, value]) => [name, isRecord(value) ? (value as AnswerOption).id : value]),
  );
