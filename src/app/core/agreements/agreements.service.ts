import { inject, Injector, Service } from '@angular/core';
import { environment } from '@env';
import { Subject } from 'rxjs';
import { ApiService, type GqlDocument } from '../api';
import { ChatService } from '../chat/chat.service';
import { OverlaysService } from '../overlays/overlays.service';
import { UtilityService } from '../overlays/utility.service';
import { AnalyticsService, AnalyticsServicesNameEnum } from '../services/analytics/analytics.service';
import {
  type ListedAgreementFragment,
  myClientsDocument,
  type MyClientsQueryVariables as PageOfAgreements,
  myWorkersDocument,
  type OwnTypeOfCareFragment,
} from './agreement-list.generated';
import {
  conversationDetailsDocument as agreementPermissionDocument,
  type ConversationDetailsQuery,
} from './agreement-permission.generated';
import {
  type AcceptCancelUserOrganisationTermInput,
  acceptCancelUserOrganisationTermDocument,
  agreementDocument,
  type AgreementQuery,
  userOrganisationTermDocument,
  type UserOrganisationTermQuery,
} from './agreements.generated';

type AgreementPermission = ConversationDetailsQuery['conversationDetails']['allowedActions']['createAgreement'];

const noExchange = {
  category: 'messageExchange',
  errorMessage: "To send an agreement to a client you'll need to start conversation and the client respond.",
  moreInfoLink: null,
  externalInfoLink: null,
};

export type ListedAgreement = ListedAgreementFragment;
/** A worker's clients, or a client's workers. */
export type AgreementListName = 'myClients' | 'myWorkers';
export type AgreementList<Name extends AgreementListName> = Record<Name, { nodes: ListedAgreement[] }> & {
  user: OwnTypeOfCareFragment | null;
};

/** In these the two work together. */
const activeStatuses = ['accepted', 'amendments_declined', 'amendments_accepted', 'agreement_amended'];

export type Agreement = NonNullable<AgreementQuery['agreement']>;
export type OrganisationTerms = NonNullable<UserOrganisationTermQuery['userOrganisationTerm']>;
export type TermsAction = AcceptCancelUserOrganisationTermInput['action'];

const days = ['weekday', 'saturday', 'sunday', 'publicHoliday'] as const;
const timesOfDay = ['daytime', 'evening', 'overnight'] as const;

/** When a rate applies. */
export type RateSchedule = Partial<Record<(typeof days)[number] | (typeof timesOfDay)[number], boolean | null>>;

/** A rate as the forms hold it while it is agreed on; `rateCents` is what stands in the field. */
export interface AgreedRate {
  id?: string | null;
  tempRateId?: string | number | null;
  rateName?: string | null;
  rateCents?: number | string | null;
  flatRate?: boolean | null;
  rateSchedule?: RateSchedule | null;
  budgetSupportTypes?: { name?: string | null }[] | null;
}

export interface RateEvent {
  agreementId?: string | null;
  rate?: AgreedRate | null;
  clientId?: string | null;
  workerType?: string | null;
  legacyAgreement?: boolean | null;
  priceLimitAlertType?: string | null;
}

@Service()
export class AgreementsService {
  private readonly api = inject(ApiService);
  private readonly injector = inject(Injector);
  private readonly overlays = inject(OverlaysService);
  private readonly utilityService = inject(UtilityService);
  private readonly analytics = inject(AnalyticsService);
  private readonly refreshes = new Subject<void>();

  /** Lists of agreements load anew. */
  readonly refreshList = this.refreshes.asObservable();

  /** After every change of an agreement. */
  refresh(): void {
    this.refreshes.next();
  }

  async getAgreementById(id: string): Promise<Agreement | null> {
    return (await this.api.gqlQuery(agreementDocument, { id })).agreement;
  }

  /** All of them at once. */
  async getAgreementList<Name extends AgreementListName>(name: Name, after?: string): Promise<AgreementList<Name>> {
    const document = { myClients: myClientsDocument, myWorkers: myWorkersDocument }[name];
    return this.api.gqlQuery(document as GqlDocument<AgreementList<Name>, PageOfAgreements>, { first: null, after });
  }

  async getActiveAgreementList<Name extends AgreementListName>(name: Name): Promise<AgreementList<Name>> {
    const list = await this.getAgreementList(name);
    const nodes = list[name].nodes.filter(({ status }) => activeStatuses.includes(status));
    return { ...list, [name]: { nodes } };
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

  /** Whether a worker may offer the client of a conversation an agreement. A refusal is told here. */
  async canCreateAgreement(conversationId: string): Promise<AgreementPermission> {
    const { conversationDetails } = await this.api.gqlQuery(agreementPermissionDocument, { id: conversationId });
    const permission = conversationDetails.allowedActions.createAgreement;
    if (permission.isAllowed) {
      const url = conversationDetails.sendbirdChannelDetail?.channelUrl;
      permission.isAllowed = await this.injector.get(ChatService).isMessagesExchanged(url, ['message']);
      if (!permission.isAllowed) permission.errors = [noExchange];
    }
    if (!permission.isAllowed) await this.tellRequirement(permission.errors?.[0]);
    return permission;
  }

  /** Tells the analytics side what became of a rate. */
  agreementSegmentCall(event: string, data: RateEvent, withPriceLimitAlertType = false): void {
    const { rate } = data;
    const properties = {
      agreementId: data.agreementId || '',
      agreedRate: rate?.rateCents || '',
      agreedTempRateId: rate?.tempRateId || '',
      agreedRateId: rate?.id || '',
      agreedRateName: rate?.rateName,
      dayOfWeekSelected: days.filter(day => rate?.rateSchedule?.[day]).join(', '),
      timeOfDaySelected: timesOfDay.filter(time => rate?.rateSchedule?.[time]).join(', '),
      clientId: data.clientId,
      rateType: rate?.flatRate ? 'flat' : 'hourly',
      workerType: data.workerType,
      agreementType: 'Standard',
      legacyAgreement: data.legacyAgreement,
      supportTypes: (rate?.budgetSupportTypes ?? []).map(({ name }) => name).join(','),
      ...(withPriceLimitAlertType ? { priceLimitAlertType: data.priceLimitAlertType } : {}),
    };
    this.analytics.track(event, properties, AnalyticsServicesNameEnum.SEGMENT_SERVICE);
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
