import { inject, Service } from '@angular/core';
import { ApiService, type GqlDocument } from '../api';
import type { ClientAttributes } from '../api/schema.generated';
import {
  contactsDocument,
  type ContactsQuery,
  jobPostedDocument,
  type JobPostedQuery,
  scheduleCallDocument,
  type ScheduleCallQuery,
  supportTakePlaceDocument,
  type SupportTakePlaceQuery,
  updateConsumerDetailsDocument,
  type UpdateConsumerDetailsMutation,
} from './consumer-account.generated';

/** A client's record, a part for each screen that needs it. */
interface Details {
  contacts: ContactsQuery['user'];
  jobPosted: JobPostedQuery['user'];
  scheduleCall: ScheduleCallQuery['user'];
  supportTakePlace: SupportTakePlaceQuery['user'];
}

const reads: { [Key in keyof Details]: GqlDocument<{ user: Details[Key] }, Record<string, never>> } = {
  contacts: contactsDocument,
  jobPosted: jobPostedDocument,
  scheduleCall: scheduleCallDocument,
  supportTakePlace: supportTakePlaceDocument,
};

@Service()
export class ConsumerAccountService {
  private readonly api = inject(ApiService);

  async getConsumerDetails<Key extends keyof Details>(key: Key): Promise<Details[Key]> {
    const document: (typeof reads)[Key] = reads[key];
    return (await this.api.gqlQuery(document, {})).user;
  }

  updateConsumerDetails(clientAttributes: ClientAttributes): Promise<UpdateConsumerDetailsMutation> {
    return this.api.gqlMutation(updateConsumerDetailsDocument, { clientAttributes });
  }
}
