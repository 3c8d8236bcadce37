import { inject, Service } from '@angular/core';
import type { AbstractControl } from '@angular/forms';
import { ApiService } from '@core/api';
import {
  updateConsumerDetailsDocument,
  updateWorkerDetailsDocument,
  type UpdateWorkerDetailsMutation,
  validatePhoneBannedDocument,
  type ValidatePhoneBannedQuery,
} from './phone-number.generated';

export type ContactUser = NonNullable<UpdateWorkerDetailsMutation['workerUpdate']>['user'];

@Service()
export class PhoneNumberService {
  private readonly api = inject(ApiService);

  async validatePhoneNumberAgainstBannedList(
    phoneNumber: string,
  ): Promise<ValidatePhoneBannedQuery['validatePhoneBanned']> {
    return (await this.api.gqlQuery(validatePhoneBannedDocument, { phoneNumber })).validatePhoneBanned;
  }

  /** For a field that is left. The number is asked about again before it is sent. */
  checkLeftField(field: AbstractControl<string>): void {
    this.markBannedNumber(field).catch(() => {});
  }

  /**
   * Before a form is sent: marks a number that nobody may use. The mark is the field's only error and stays until the value
   * changes. Rejects when the back end can't be asked.
   */
  async markBannedNumber(field: AbstractControl<string>): Promise<void> {
    const number = field.value;
    const answer = await this.validatePhoneNumberAgainstBannedList(number);
    if (answer?.phoneValid === false && field.value === number) field.setErrors({ bannedPhoneNumber: true });
  }

  async updateContactNumber(attributes: { contactPhone: string }, accountType?: string | null): Promise<ContactUser> {
    if (accountType === 'Consumer') {
      const variables = { clientAttributes: attributes };
      return (await this.api.gqlMutation(updateConsumerDetailsDocument, variables)).clientUpdate!.user;
    }
    const variables = { workerAttributes: attributes };
    return (await this.api.gqlMutation(updateWorkerDetailsDocument, variables)).workerUpdate!.user;
  }
}
