import { inject, Injector, Service } from '@angular/core';
import { environment } from '@env';
import { ApiService, bodyOf, describeFailure, type GqlDocument, isNotFound } from '@core/api';
import { ChatService } from '../chat/chat.service';
import { OverlaysService } from '@core/overlays/overlays.service';
import { UtilityService } from '@core/overlays/utility.service';
import { AnalyticsService } from '@core/services/analytics/analytics.service';
import { AuthService } from '@core/session';
import { type AgreedRate, type RateEvent, RateEvents } from '@shared/ndis-price-limit-alert/rate-events.service';
import { Changes } from '@core/util/changes';
import { AnalyticsPropertiesService } from './analytics-properties.service';
import { agreementDocument } from './agreement.generated';
import { agreementDocument as amendmentDocument } from './agreement-amendment.generated';
import {
  amendAgreementDocument,
  declineAgreementDocument,
  respondToAgreementOfferDocument,
  sendOfferDocument,
  type SendOfferInput,
  terminateAgreementDocument,
  updateOfferDocument,
} from './agreement-changes.generated';
import { agreementDocument as coordinatorDocument } from './agreement-coordinator.generated';
import { agreementDocument as feeDocument } from './agreement-fee.generated';
import {
  type ListedAgreementFragment,
  myClientsDocument,
  type MyClientsQueryVariables as PageOfAgreements,
  myWorkersDocument,
  type OwnTypeOfCareFragment,
} from './agreement-list.generated';
import { agreementDocument as otherUserDocument } from './agreement-other-user.generated';
import {
  conversationDetailsDocument as agreementPermissionDocument,
  type ConversationDetailsQuery,
} from './agreement-permission.generated';
import {
  type Agreement,
  DAY_OF_WEEK_DESCRIPTIONS,
  describeSchedule,
  type EditableAgreement,
  isActive,
  type PartOfSchedule,
  type PendingChanges,
  TIME_OF_DAY_DESCRIPTIONS,
  type TravelDetail,
} from './agreement-record';
import {
  agreementDocument as supportTermsDocument,
  type AgreementQuery as SupportTermsQuery,
} from './agreement-support-terms.generated';
import { agreementDocument as travelDocument } from './agreement-travel.generated';
import {
  type AcceptCancelUserOrganisationTermInput,
  acceptCancelUserOrganisationTermDocument,
  agreementWithScheduledEventsDocument,
  userOrganisationTermDocument,
  type UserOrganisationTermQuery,
} from './agreements.generated';
import { budgetUserDocument as migrationUserDocument } from './budget-migration-user.generated';
import { budgetUserDocument } from './budget-user.generated';
import {
  budgetSupportTypesDocument,
  calculatedRateDocument,
  type CalculatedRateQuery,
  type CalculatedRateQueryVariables,
  createExceededRateReasonDocument,
  type ExceededRateReasonAttributes,
} from './rates.generated';

type AgreementPermission = ConversationDetailsQuery['conversationDetails']['allowedActions']['createAgreement'];

const noExchange = {
  category: 'messageExchange',
  errorMessage: "To send an agreement to a client you'll need to start conversation and the client respond.",
  moreInfoLink: null,
  externalInfoLink: null,
};

export type { Agreement } from './agreement-record';
export type { AgreedRate, RateEvent };
export type ListedAgreement = ListedAgreementFragment;
/** A worker's clients, or a client's workers. */
export type AgreementListName = 'myClients' | 'myWorkers';
export type AgreementList<Name extends AgreementListName> = Record<Name, { nodes: ListedAgreement[] }> & {
  user: OwnTypeOfCareFragment | null;
};

export type OfferAttributes = SendOfferInput['attributes'];
export type AgreementSupportTerms = NonNullable<SupportTermsQuery['agreement']>;
export type CalculatedRate = CalculatedRateQuery['calculatedRate'];
export type OrganisationTerms = NonNullable<UserOrganisationTermQuery['userOrganisationTerm']>;
export type TermsAction = AcceptCancelUserOrganisationTermInput['action'];

/** Reads and changes agreements. It keeps none, and leaves it to the screens to tell of failures. */
@Service()
export class AgreementsService {
  private readonly api = inject(ApiService);
  private readonly auth = inject(AuthService);
  private readonly injector = inject(Injector);
  private readonly overlays = inject(OverlaysService);
  private readonly utilityService = inject(UtilityService);
  private readonly analytics = inject(AnalyticsService);
  private readonly analyticsProperties = inject(AnalyticsPropertiesService);
  private readonly rateEvents = inject(RateEvents);

  readonly analyticsSpProperties = this.analyticsProperties.spProperties;
  readonly analyticsClientProperties = this.analyticsProperties.clientProperties;
  readonly analyticsInitiatedByProperties = this.analyticsProperties.initiatedByProperties;

  /** Of agreements, by the person on this phone. */
  readonly changes = new Changes();

  /** All of them at once. */
  async getAgreementList<Name extends AgreementListName>(name: Name, after?: string): Promise<AgreementList<Name>> {
    const document = { myClients: myClientsDocument, myWorkers: myWorkersDocument }[name];
    return this.api.gqlQuery(document as GqlDocument<AgreementList<Name>, PageOfAgreements>, { first: null, after });
  }

  async getActiveAgreementList<Name extends AgreementListName>(name: Name): Promise<AgreementList<Name>> {
    const list = await this.getAgreementList(name);
    return { ...list, [name]: { nodes: list[name].nodes.filter(({ status }) => isActive(status)) } };
  }

  async getAgreementById(id: string): Promise<Agreement | null> {
    return this.read(agreementDocument, id);
  }

  async getAgreementAmendmentById(id: string): Promise<PendingChanges | null | undefined> {
    return (await this.read(amendmentDocument, id))?.agreementAmendment;
  }

  async getAgreementSupportTermsById(id: string): Promise<AgreementSupportTerms | null> {
    return this.read(supportTermsDocument, id);
  }

  async getAgreementAmendTravelDetail(id: string): Promise<TravelDetail | null> {
    return this.read(travelDocument, id);
  }

  /** With the changes that wait for the client's answer; null once the worker has withdrawn it. */
  async getEditableAgreement(id: string): Promise<EditableAgreement | null> {
    const [agreement, amendment, travel] = await Promise.all([
      this.getAgreementById(id),
      this.getAgreementAmendmentById(id),
      this.getAgreementAmendTravelDetail(id),
    ]);
    if (!agreement || !travel) return null;
    const agreementAmendment = amendment ? { ...amendment, ...travel.agreementAmendment } : null;
    return { ...agreement, agreementAmendment, otherUser: { ...agreement.otherUser, ...travel.otherUser } };
  }

  /** The client's fee, in percent. */
  async getAgreementFeePercentage(id: string): Promise<number | undefined> {
    return (await this.read(feeDocument, id))?.feePercentage;
  }

  async getCoordinator(id: string) {
    return (await this.read(coordinatorDocument, id))?.otherUser.coordinator;
  }

  async getOtherUser(id: string) {
    return (await this.read(otherUserDocument, id))?.otherUser;
  }

  async agreementHasScheduledEvents(id: string) {
    return (await this.api.gqlQuery(agreementWithScheduledEventsDocument, { id })).agreementWithScheduledEvents;
  }

  /** Whether sessions are planned with the other person. Never rejects. */
  async hasPlannedSessions(id: string): Promise<boolean> {
    try {
      return (await this.agreementHasScheduledEvents(id)).agreementHasScheduledEvents;
    } catch (failure) {
      console.error('Failed to check agreement has scheduled events', describeFailure(failure));
      return false;
    }
  }

  async createAgreement(input: { attributes: OfferAttributes }) {
    const { sendOffer } = await this.change(sendOfferDocument, { SendOfferInput: input });
    return sendOffer?.agreement;
  }

  async updateOffer(input: { attributes: OfferAttributes }) {
    const { updateOffer } = await this.change(updateOfferDocument, { UpdateOfferInput: input });
    return updateOffer?.agreement;
  }

  async amendAgreement(input: { attributes: OfferAttributes }) {
    const { amendAgreement } = await this.change(amendAgreementDocument, { AmendAgreementInput: input });
    return amendAgreement?.agreement;
  }

  /** Ends an agreement that holds. */
  async destroy({ id }: { id: string }) {
    const { terminateAgreement } = await this.change(terminateAgreementDocument, { id, reason: {} });
    return terminateAgreement?.agreement;
  }

  /** By the client; also for pending changes. */
  acceptOfferOrAmendments({ id }: { id: string }) {
    const RespondToAgreementOfferInput = { id, action: 'accept' as const };
    return this.change(respondToAgreementOfferDocument, { RespondToAgreementOfferInput });
  }

  declineOfferOrAmendments({ id }: { id: string }) {
    const RespondToAgreementOfferInput = { id, action: 'decline' as const };
    return this.change(respondToAgreementOfferDocument, { RespondToAgreementOfferInput });
  }

  /** By the worker: what the client asked for will not be. */
  async declineRequest({ id }: { id: string }) {
    return (await this.change(declineAgreementDocument, { id })).declineAgreement;
  }

  /** By the worker: an offer that the client has not accepted goes. */
  deleteOffer({ id }: { id: string }): Promise<unknown> {
    return this.changes.after(bodyOf(this.api.post(`/agreements/${id}/decline_offer.json`, undefined, { auth: true })));
  }

  /** Whether a worker may offer the client of a conversation an agreement. A refusal is told here. */
  async canCreateAgreement(conversationId: string): Promise<AgreementPermission> {
    const { conversationDetails } = await this.api.gqlQuery(agreementPermissionDocument, { id: conversationId });
    const permission = conversationDetails.allowedActions.createAgreement;
    if (permission.isAllowed) {
      const url = conversationDetails.sendbirdChannelDetail?.channelUrl;
      const chat = this.injector.get(ChatService);
      // Before the chat is open, it knows of no messages.
      await chat.connectUserToSendBird();
      permission.isAllowed = await chat.isMessagesExchanged(url, ['message']);
      if (!permission.isAllowed) permission.errors = [noExchange];
    }
    if (!permission.isAllowed) await this.tellRequirement(permission.errors?.[0]);
    return permission;
  }

  /** What becomes of a rate: the worker's part, and how it stands to the price limit. */
  async getRates(variables: CalculatedRateQueryVariables): Promise<CalculatedRate> {
    return (await this.api.gqlQuery(calculatedRateDocument, variables)).calculatedRate;
  }

  /** The terms of the client's provider organisation; null when the client has none. */
  async getOrganisationTerms(consumerId: string): Promise<OrganisationTerms | null> {
    return (await this.api.gqlQuery(userOrganisationTermDocument, { consumerId })).userOrganisationTerm;
  }

  async acceptOrCancelUserOrganisationTerm(userOrganisationTermId: string, action: TermsAction) {
    const answer = await this.api.gqlMutation(acceptCancelUserOrganisationTermDocument, {
      acceptCancelUserOrganisationTermInput: { userOrganisationTermId, action },
    });
    return answer.acceptCancelUserOrganisationTerm?.userOrganisationTerm;
  }

  /** The service categories under which a client's rates can be billed. */
  async getBudgetSupportTypes(postedJobId: string | null, consumerUserId: string) {
    return (await this.api.gqlQuery(budgetSupportTypesDocument, { postedJobId, consumerUserId })).budgetSupportTypes;
  }

  async checkIfClientIsBudgetSupportFeatureEnabled(userId: string): Promise<boolean> {
    return (await this.api.gqlQuery(budgetUserDocument, { userId })).budgetUser.enable;
  }

  async checkIfClientIsBudgetMigrationUser(userId: string): Promise<boolean> {
    return (await this.api.gqlQuery(migrationUserDocument, { userId })).budgetUser.migrationUser;
  }

  /** Whether the client's rates are linked to service categories. Never rejects. */
  async checkShouldDisplayBudgetSupportTypeInformation(
    agreement?: { otherUser: { id: string }; currentUser?: { id: string } } | null,
  ): Promise<boolean> {
    const client = this.auth.userIs('carer') ? agreement?.otherUser : agreement?.currentUser;
    if (!client) return false;
    try {
      return await this.checkIfClientIsBudgetSupportFeatureEnabled(client.id);
    } catch (failure) {
      console.error('Error checking if client is budget support feature enabled', describeFailure(failure));
      return false;
    }
  }

  /** Why the worker asks for more than the price limit. */
  async saveExceededRateReason(exceededRateReasonAttributes: ExceededRateReasonAttributes) {
    const answer = await this.api.gqlMutation(createExceededRateReasonDocument, { exceededRateReasonAttributes });
    return answer.createExceededRateReason?.status;
  }

  getDayOfWeekDescription(schedule?: PartOfSchedule | null, keys = false): string {
    return describeSchedule(DAY_OF_WEEK_DESCRIPTIONS, schedule, keys);
  }

  getTimeOfDayDescription(schedule?: PartOfSchedule | null, keys = false): string {
    return describeSchedule(TIME_OF_DAY_DESCRIPTIONS, schedule, keys);
  }

  agreementSegmentCall(event: string, data: RateEvent, includeAlertType = false): void {
    this.rateEvents.tell(event, data, includeAlertType);
  }

  /** One that the worker has withdrawn is none. */
  private async read<Part>(
    document: GqlDocument<{ agreement: Part }, { id: string }>,
    id: string,
  ): Promise<Part | null> {
    try {
      return (await this.api.gqlQuery(document, { id })).agreement;
    } catch (failure) {
      if (isNotFound(failure)) return null;
      throw failure;
    }
  }

  private change<Data, Variables>(document: GqlDocument<Data, Variables>, variables: Variables): Promise<Data> {
    return this.changes.after(this.api.gqlMutation(document, variables));
  }

  private async tellRequirement(error?: NonNullable<AgreementPermission['errors']>[number]): Promise<void> {
    const link = error?.moreInfoLink;
    const findOutMore = {
      text: 'Find out more',
      handler: () => void this.utilityService.openExternalLink(environment.webAppUrl + link),
    };
    await this.overlays.alert({
      header: 'Agreement Requirement',
      message: error?.errorMessage ?? undefined,
      buttons: link ? [{ text: 'Cancel', role: 'cancel' }, findOutMore] : ['Ok'],
    });
  }
}
