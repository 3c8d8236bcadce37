/*
 * Builds the plain objects with snake_case keys that go with events about agreements. The methods
 * only copy the values they are given and keep no state, so a missing uuid stays null or undefined
 * in the result.
 */
import { Service } from '@angular/core';

type Id = string | null | undefined;

/** Who and what the events about agreements are about. */
@Service()
export class AnalyticsPropertiesService {
  /**
   * Takes otherUser as the sp; without a job, job_uuid is undefined.
   */
  spProperties(agreement: { uuid?: Id; otherUser: { uuid?: Id }; job?: { uuid?: Id } | null }) {
    return { sp_uuid: agreement.otherUser.uuid, job_uuid: agreement.job?.uuid, agreement_uuid: agreement.uuid };
  }

  clientProperties(clientUuid: Id, jobUuid: Id, agreementUuid: Id) {
    return { client_uuid: clientUuid, job_uuid: jobUuid, agreement_uuid: agreementUuid };
  }

  initiatedByProperties(people: {
    clientUuid?: Id;
    agreementUuid?: Id;
    jobUuid?: Id;
    spUuid?: Id;
    initiatedByUserType?: string;
  }) {
    return {
      client_uuid: people.clientUuid,
      agreement_uuid: people.agreementUuid,
      job_uuid: people.jobUuid,
      sp_uuid: people.spUuid,
      initiated_by_user_type: people.initiatedByUserType,
    };
  }
}
