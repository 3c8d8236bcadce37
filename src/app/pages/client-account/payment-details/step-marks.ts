import type { Details } from '@domains/client-account/consumer-account.service';
import type { Step } from '@shared/step-frame/step-list';

/** The addresses of the signed forms; empty without one. */
export interface FormsOnFile {
  directDebitUploadFile: string;
  powerOfAttorneyFile: string;
}

/** Which steps of the payment details are complete, by key. */
export function stepMarks(
  steps: readonly Step[],
  user: NonNullable<Details<'paymentDetails'>>,
  { directDebitUploadFile, powerOfAttorneyFile }: FormsOnFile,
): Map<string, boolean> {
  const { paymentToken } = user;
  const profile = user.profile ?? {};
  const { paymentMethodCode, fundingSourceCode } = profile;
  const isDone: Record<string, boolean> = {
    fundingInfo: !!paymentMethodCode && !!fundingSourceCode,
    paymentInformation: paymentMethodCode === 'direct_debit' || paymentMethodCode === 'credit_card',
    uploadNDIS: !!profile.hasAsset?.ndisLetter,
    NDISNumber: !!profile.ndisNumber,
    homeCarePackage: !!profile.assignPartnerFundingOrganisation,
    fundingPlanManager: !!profile.assignPartnerFundingOrganisation || !!profile.organisationRequest,
    invoicing: fundingSourceCode !== 'ndis_self_managed' || !!profile.invoiceEmailsCc?.[0],
    addCard: !!paymentToken,
    directDebit:
      !!profile.bankAccountDetailsAccountNumber &&
      !!profile.bankAccountDetailsBank &&
      !!profile.bankAccountDetailsBsb &&
      !!profile.bankAccountDetailsName,
    uploadAuthorisationForm: !!directDebitUploadFile,
    powerOfAttorney: !!powerOfAttorneyFile,
  };
  // These only tell what the next step asks for.
  const follows = ['verifyPayment', 'authorisationForm'];
  return new Map(
    steps.map(({ key }, index) => [key, !!isDone[follows.includes(key) ? (steps[index + 1]?.key ?? '') : key]]),
  );
}
