/*
 * Reads and saves the client's record through GraphQL and keeps the step lists of the account
 * screens. Screens ask for a part of the record by key, and the matching document decides both the
 * query and the type of the answer. A save goes to the back end first and then passes on to
 * analytics whatever it says about the client. After the payment steps, the onboarding status and
 * the payment profile together decide which confirmation appears, and an alert about missing
 * sections follows where there are any.
 */
import { inject, Service } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { ApiService, type GqlDocument } from '@core/api';
import type { ClientAttributes } from '@core/api/schema.generated';
import { markup } from '@core/overlays/markup';
import { OverlaysService } from '@core/overlays/overlays.service';
import { AnalyticsService } from '@core/services/analytics/analytics.service';
import { AuthService } from '@core/session';
import { StepList } from '@shared/step-frame/step-list';
import { allSteps, paymentSteps, personalSteps } from './account-steps';
import { ClientAccountDialogsService } from './client-account-dialogs.service';
import * as documents from './consumer-account.generated';

/** A client's record, a part for each screen that needs it. */
const reads = {
  consumerNavigation: documents.consumerNavigationDocument,
  personalDetails: documents.personalDetailsDocument,
  personReceivingSupport: documents.personReceivingSupportDocument,
  supportTakePlace: documents.supportTakePlaceDocument,
  behaviourSupportPlan: documents.behaviourSupportPlanDocument,
  personManagingAccount: documents.personManagingAccountDocument,
  contacts: documents.contactsDocument,
  paymentDetails: documents.paymentDetailsDocument,
  paymentFundingInfo: documents.paymentFundingInfoDocument,
  PaymentUploadAuthorisationForm: documents.PaymentUploadAuthorisationFormDocument,
  paymentDebitCard: documents.paymentDebitCardDocument,
  paymentCreditCard: documents.paymentCreditCardDocument,
  paymentInvoice: documents.paymentInvoiceDocument,
  paymentNdisnumber: documents.paymentNdisnumberDocument,
  paymentHomeCarePackageProvider: documents.paymentHomeCarePackageProviderDocument,
  paymentHowToVerify: documents.paymentHowToVerifyDocument,
  supportNeeds: documents.supportNeedsDocument,
  about: documents.aboutDocument,
  houseHoldDetails: documents.houseHoldDetailsDocument,
  petsDetails: documents.petsDetailsDocument,
  scheduleCall: documents.scheduleCallDocument,
  jobPosted: documents.jobPostedDocument,
};

type Reads = typeof reads;
export type DetailsKey = keyof Reads;
/**
 * Takes the type of the user from the type information that the chosen document carries, so a new
 * entry in the table above needs no type of its own. A document whose query has no user gives
 * never.
 */
export type Details<Key extends DetailsKey> =
  NonNullable<Reads[Key]['types']> extends (...variables: never) => { user: infer User } ? User : never;

/** The lists to choose from when a client describes a person. */
const lists = {
  interests: documents.interestsDocument,
  languages: documents.languagesDocument,
  cultures: documents.culturesDocument,
  asian_background: documents.asianBackgroundDocument,
  middle_east_background: documents.middleEastBackgroundDocument,
  south_east_europe_background: documents.southEastEuropeBackgroundDocument,
  west_europe_background: documents.westEuropeBackgroundDocument,
};

export type OnboardingStatus = NonNullable<documents.ClientOnboardingStatusQuery['clientOnboardingStatus']>;
export type ServiceOption = documents.ServiceOptionFragment;

/** What staff need before they verify an account, in the order in which people are asked for it. */
const sections = [
  { flag: 'personal', name: 'Personal details', address: '/client-account/personal-details' },
  { flag: 'mySupport', name: 'My contacts', address: '/client-account/contacts' },
  { flag: 'payment', name: 'Payment details', address: '/client-account/payment-details' },
] as const;

/** Reads and writes a client's record, and knows the steps of its sections. */
@Service()
export class ConsumerAccountService {
  private readonly api = inject(ApiService);
  private readonly analytics = inject(AnalyticsService);
  private readonly auth = inject(AuthService);
  private readonly dialogs = inject(ClientAccountDialogsService);
  private readonly navController = inject(NavController);
  private readonly overlays = inject(OverlaysService);

  /**
   * Each list starts from steps that need no record. In this service only the personal and the
   * payment list are built again, once the user has been read.
   */
  readonly personalDetailsSteps = new StepList(allSteps.personalDetails);
  readonly contactsDetailsSteps = new StepList(allSteps.contactsDetails);
  readonly supportNeedsSteps = new StepList(allSteps.supportNeeds);
  readonly aboutSteps = new StepList(allSteps.about);
  readonly houseHoldDetailsSteps = new StepList(allSteps.houseHoldDetails);
  readonly paymentDetailsSteps = new StepList(paymentSteps());

  /** Tells the client what is still missing, or what happens next. */
  async checkConsumerOnboardingStatus(): Promise<void> {
    const status = await this.getConsumerAccountStatus();
    // Without a user or a profile both codes are undefined, which counts as not paying by card.
    const { paymentMethodCode, fundingSourceCode } = (await this.getConsumerDetails('paymentDetails'))?.profile ?? {};
    // A verified client who pays by card falls through to the next branch and gets the dialog at
    // 100 percent. Below that, such a client sees no confirmation at all.
    if (status.completedAndVerified && paymentMethodCode !== 'credit_card') {
      const message = 'Profile details updated successfully';
      await this.overlays.alert({ header: 'Success', message, buttons: [{ text: 'OK' }] });
    } else if (status.percentage === 100) {
      await this.dialogs.confirm({ hasAgreement: status.hasAgreement, paymentMethodCode, fundingSourceCode });
    }
    // Runs after either confirmation and also without one, because a verified or complete account
    // can still have a section whose flag is false.
    await this.tellIncompleteSections(status);
  }

  redirectToSpecificPath(path: string, currentStep?: number): Promise<boolean> {
    // Step 0 is treated like no step: the address then gets no query parameter.
    return this.navController.navigateForward(path, currentStep ? { queryParams: { currentStep } } : {});
  }

  async getConsumerAccountStatus(): Promise<OnboardingStatus> {
    const answer = await this.api.gqlQuery(documents.clientOnboardingStatusDocument, {});
    // The assertion only satisfies the type. Callers read the status straight away, so the query
    // has to answer with one.
    return answer.clientOnboardingStatus!;
  }

  async getConsumerDetails<Key extends DetailsKey>(key: Key): Promise<Details<Key>> {
    // Indexing by a generic key loses the link between the key and its document, so the cast
    // restores it. It also states that these queries take no variables.
    const document = reads[key] as GqlDocument<{ user: Details<Key> }, Record<string, never>>;
    return (await this.api.gqlQuery(document, {})).user;
  }

  async updateConsumerDetails(clientAttributes: ClientAttributes): Promise<documents.UpdateConsumerDetailsMutation> {
    const answer = await this.api.gqlMutation(documents.updateConsumerDetailsDocument, { clientAttributes });
    // Reached only when the mutation has succeeded, so analytics never hears of a save that
    // failed.
    const traits = this.createIdentifyProperties(clientAttributes);
    if (Object.keys(traits).length) this.analytics.identify(traits);
    return answer;
  }

  setPersonalDetailsSteps(user: NonNullable<Details<'personalDetails'>>): void {
    this.personalDetailsSteps.build(personalSteps(user));
  }

  setPaymentDetailsSteps(user: Details<'paymentDetails'>): void {
    this.paymentDetailsSteps.build(paymentSteps(user?.profile));
  }

  async openDynamicAlertBox(header: string, message: string, buttonText: string): Promise<void> {
    await this.overlays.alert({ header, message, buttons: [{ text: buttonText }] });
  }

  async getServicesList(code: keyof typeof lists): Promise<ServiceOption[]> {
    return (await this.api.gqlQuery(lists[code], {})).services ?? [];
  }

  async isPaymentTokenFingerprintValid(paymentMethodToken: string): Promise<boolean> {
    const answer = await this.api.gqlQuery(documents.validatePaymentTokenDocument, { paymentMethodToken });
    // An answer without a validation result counts as invalid.
    return !!answer.validatePaymentMethod?.paymentMethodValid;
  }

  /** What a save says about the client. The address and the kind of account come only with something new. */
  createIdentifyProperties({ profile, firstName, lastName, contactPhone }: ClientAttributes): Record<string, string> {
    const paysAlone = ['direct_debit', 'credit_card'].includes(profile?.paymentMethodCode ?? '');
    const traits = withoutEmpty({
      funding_type: profile?.fundingSourceCode === '' && paysAlone ? 'privately_paying' : profile?.fundingSourceCode,
      first_name: firstName,
      last_name: lastName,
      phone: contactPhone,
    });
    // Ends here when the save held none of these traits, so the caller sees an empty record and
    // skips analytics. A save of only a first name goes on and yields first_name, email and
    // user_type.
    if (!Object.keys(traits).length) return traits;
    return withoutEmpty({
      ...traits,
      email: this.auth.getUser()?.custom.email,
      user_type: this.analytics.accountTypeMapper(this.auth.getUserType()),
    });
  }

  private async tellIncompleteSections({ status }: OnboardingStatus): Promise<void> {
    // Filtering keeps the order of the sections, so the first gap is also the earliest step and
    // becomes the target of the button. With contacts and payment missing, the button leads to the
    // contacts.
    const missing = sections.filter(({ flag }) => !status[flag]);
    const [first] = missing;
    if (!first) return;
    const isOne = missing.length === 1;
    // Reducing without a start value throws on an empty array; the return above rules that out.
    const names = missing.map(({ name }) => markup`<li>${name}</li>`).reduce((all, name) => markup`${all}${name}`);
    await this.overlays.alert({
      header: isOne ? 'The following step is incomplete' : 'The following steps are incomplete',
      message: markup`Please complete the following ${isOne ? 'step' : 'steps'} to complete your account verification:<br /><ul>${names}</ul>`,
      buttons: [{ text: 'COMPLETE NOW', handler: () => void this.navController.navigateForward(first.address) }],
    });
  }
}

/**
 * Drops null, undefined and empty strings, and narrows the values to string. As a constant below
 * the class it is ready in time, since it is called only from methods, after the module has
 * loaded.
 */
const withoutEmpty = (record: Record<string, string | null | undefined>) =>
  Object.fromEntries(Object.entries(record).filter((entry): entry is [string, string] => !!entry[1]));
