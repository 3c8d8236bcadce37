import { FormControl, FormGroup, type ValidatorFn, Validators } from '@angular/forms';
import type { ClientContact } from '@domains/contacts/contact.service';
import { letters } from '@shared/validators/person-name';
import { tenDigits } from '@shared/validators/phone-number.validator';

/** Whom a contact may not be: the two people of the account. */
export interface AccountNames {
  participant: string;
  holder: string;
}

export type ContactGroup = ReturnType<typeof contactGroup>;

const isNobodyOf =
  ({ participant, holder }: AccountNames): ValidatorFn =>
  ({ value }) => {
    const name = String(value ?? '').toLowerCase();
    if (name && name === participant.toLowerCase()) return { isParticipant: true };
    return name && name === holder.toLowerCase() ? { isHolder: true } : null;
  };

const text = (value: string | null | undefined, ...validators: ValidatorFn[]) =>
  new FormControl(value ?? '', { nonNullable: true, validators });

/** `reset()` brings back what is stored. */
export const contactGroup = (names: AccountNames, contact?: ClientContact) =>
  new FormGroup({
    id: new FormControl(contact?.id ?? null, { nonNullable: true }),
    relationshipCode: text(contact?.relationshipCode, Validators.required),
    name: text(contact?.name, Validators.required, isNobodyOf(names), letters),
    phone: text(contact?.phone, Validators.required, tenDigits),
    email: text(contact?.email, Validators.email),
    emergency: new FormControl(!!contact?.emergency, { nonNullable: true }),
    authorisedInformation: new FormControl(!!contact?.authorisedInformation, { nonNullable: true }),
    /** To be deleted with the next save. */
    _destroy: new FormControl(false, { nonNullable: true }),
  });
