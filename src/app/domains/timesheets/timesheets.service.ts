import { inject, Service } from '@angular/core';
import { answered, ApiService, bodyOf } from '@core/api';
import { Changes } from '@core/util/changes';
import type {
  ExpressPayStatus,
  InvoiceStatement,
  ListedTimesheet,
  Timesheet,
  TimesheetDraft,
  TimesheetInfoBanner,
} from './timesheet';
import {
  approveTimesheetDocument,
  type CreateSupportHealthChangeAnswersInput,
  createSupportHealthChangeAnswersDocument,
  type CreateTimesheetInput,
  createTimesheetDocument,
  deleteTimesheetDocument,
  eventDeliveriesDocument,
  eventDeliveryDocument,
  hasSupportHoursDocument,
  type NewTimesheetInput,
  type LoggedHoursFragment,
  loggedHoursDocument,
  newTimesheetDocument,
  rejectTimesheetDocument,
  supportHealthChangeQuestionnairesDocument,
  type SupportNoteQuestionnaireFunding,
  unapprovedWithHealthChangeDocument,
  type UpdateSupportHealthChangeAnswersInput,
  updateSupportHealthChangeAnswersDocument,
  type UpdateTimesheetInput,
  updateTimesheetDocument,
} from './timesheets.generated';
import * as withTravelCost from './with-travel-cost.generated';

/** Whether they are the worker's first is told only when they are created. */
export type LoggedHours = LoggedHoursFragment & { workerFirstDelivered?: boolean | null };

type OfferState = Pick<
  ListedTimesheet,
  'withInfoBanner' | 'approvedAt' | 'state' | 'horizonOfferStatus' | 'invoicedAt'
>;

interface CreationStatus {
  data?: { attributes?: { status?: { can_create?: boolean } } };
}

export const timesheetsPerPage = 20;
const expressPayStatuses: Record<string, ExpressPayStatus> = {
  vezoro_available: 'available',
  vezoro_requested: 'requested',
  vezoro_paid: 'paid',
};
const noticedStatuses = ['declined', 'escalated', 'pending_review', 'approved_with_warning'];

/** The support hours that workers log and clients approve. The back end computes every amount. */
@Service()
export class TimesheetsService {
  private readonly api = inject(ApiService);

  /** Hours have changed on this phone. */
  readonly changes = new Changes();

  async getTimesheetByStatus(filter: string, after?: string, onlyWithHealthMoodChanges = false) {
    const variables = { filter, after, first: timesheetsPerPage, onlyWithHealthMoodChanges };
    return (await this.api.gqlQuery(eventDeliveriesDocument, variables)).eventDeliveries;
  }

  async getById(id: string, withTravelCostFields = false): Promise<Timesheet | null> {
    const document = withTravelCostFields ? withTravelCost.eventDeliveryDocument : eventDeliveryDocument;
    return (await this.api.gqlQuery(document, { id })).eventDelivery;
  }

  async hasAtLeastOneTimeSheet(): Promise<boolean> {
    return !!(await this.api.gqlQuery(hasSupportHoursDocument, {})).eventDeliveries?.nodes.length;
  }

  async fetchUnapprovedSupportHoursWithHealthChangeCount() {
    return (await this.api.gqlQuery(unapprovedWithHealthChangeDocument, {})).timesheets?.totalUnapproveWithHealthChange;
  }

  /** Whether the worker may log hours now; not while bank account details are missing. */
  async canCreate(): Promise<boolean> {
    const path = '/api/v1/event_deliveries/status.json';
    const { data } = await bodyOf(this.api.get<CreationStatus>(path, { auth: true }));
    return !!data?.attributes?.status?.can_create;
  }

  /** Computes what the entries come to. Nothing is saved. */
  async newTimesheet(
    input: NewTimesheetInput,
    withTravelCostFields = false,
  ): Promise<TimesheetDraft | null | undefined> {
    const document = withTravelCostFields ? withTravelCost.newTimesheetDocument : newTimesheetDocument;
    return (await this.api.gqlMutation(document, { NewTimesheetInput: input })).newTimesheet?.timesheet;
  }

  async create(input: CreateTimesheetInput) {
    const sent = this.api.gqlMutation(createTimesheetDocument, { CreateTimesheetInput: input });
    const answer = await this.changes.after(sent);
    return answer.createTimesheet?.timesheet;
  }

  /** Hours that are as they were sent once, whatever became of them: whether they have arrived, when no answer came. */
  async findLogged(sent: CreateTimesheetInput['attributes'][]): Promise<LoggedHours | undefined> {
    const isAt = (time: string | null, sentTime?: string | null) =>
      !!time && !!sentTime && Date.parse(time) === Date.parse(sentTime);
    const { eventDeliveries } = await this.api.gqlQuery(loggedHoursDocument, {});
    return eventDeliveries?.nodes.find(hours =>
      sent.some(
        ({ agreementId, agreementRateId, startTime, endTime }) =>
          hours.agreement?.id === agreementId &&
          hours.agreementRateId === agreementRateId &&
          isAt(hours.deliveredStartTime, startTime) &&
          isAt(hours.deliveredEndTime, endTime),
      ),
    );
  }

  async update(input: UpdateTimesheetInput) {
    const sent = this.api.gqlMutation(updateTimesheetDocument, { UpdateTimesheetInput: input });
    const answer = await this.changes.after(sent);
    return answer.updateTimesheet?.timesheet;
  }

  async delete(id: string) {
    const sent = this.api.gqlMutation(deleteTimesheetDocument, { DeleteTimesheetInput: { id } });
    const answer = await this.changes.after(sent);
    return answer.deleteTimesheet?.timesheet;
  }

  async reject(id: string) {
    const sent = this.api.gqlMutation(rejectTimesheetDocument, { RejectTimesheetInput: { id } });
    const answer = await this.changes.after(sent);
    return answer.rejectTimesheet?.timesheet;
  }

  async approve(id: string) {
    const sent = this.api.gqlMutation(approveTimesheetDocument, { ApproveTimesheetInput: { id } });
    const answer = await this.changes.after(sent);
    return answer.approveTimesheet?.timesheet;
  }

  async getSupportHealthChangeQuestionnaires(fundingType: SupportNoteQuestionnaireFunding) {
    const answer = await this.api.gqlQuery(supportHealthChangeQuestionnairesDocument, { fundingType });
    return answer.supportHealthChangeQuestionnaires;
  }

  async addSupportHealthChangeAnswers(healthChangeInput: CreateSupportHealthChangeAnswersInput) {
    const sent = this.api.gqlMutation(createSupportHealthChangeAnswersDocument, { healthChangeInput });
    const answer = await this.changes.after(sent);
    return answer.createSupportHealthChangeAnswers?.supportHealthChange;
  }

  async updateSupportHealthChangeAnswers(healthChangeInput: UpdateSupportHealthChangeAnswersInput) {
    const sent = this.api.gqlMutation(updateSupportHealthChangeAnswersDocument, { healthChangeInput });
    const answer = await this.changes.after(sent);
    return answer.updateSupportHealthChangeAnswers?.supportHealthChange;
  }

  async getTimesheetInfoBannerList(): Promise<TimesheetInfoBanner[]> {
    const path = '/api/v1/event_deliveries/info_banners';
    return (await bodyOf(this.api.get<{ data: TimesheetInfoBanner[] }>(path, { auth: true }))).data;
  }

  /** The worker has seen them. */
  dismissTimesheetInfoBannerList(): Promise<unknown> {
    return bodyOf(this.api.post('/api/v1/event_deliveries/info_banners/dismiss', undefined, { auth: true }));
  }

  async getInvoiceStatementById(id: string): Promise<InvoiceStatement> {
    const path = `/api/v1/workers/billing/vezoro_remittance/${id}.json`;
    return (await bodyOf(this.api.get<{ data: InvoiceStatement }>(path, { auth: true }))).data;
  }

  /** By the id of the invoice statement. */
  requestExpressPay(id: string): Promise<unknown> {
    const path = `/carer_invoice_statements/${id}/express_pay.json`;
    return this.changes.after(answered(this.api.post(path, undefined, { auth: true })));
  }

  /** A declined request counts more than whatever became of the payment. */
  expressPayStatus({
    vezoroRequestedStatus,
    carerPaidStatus,
  }: Partial<Pick<ListedTimesheet, 'vezoroRequestedStatus' | 'carerPaidStatus'>>): ExpressPayStatus | undefined {
    return vezoroRequestedStatus === 'declined' ? 'declined' : expressPayStatuses[carerPaidStatus ?? ''];
  }

  /** Whether there is something to say about payment within ten days; that it was approved, only until the invoice. */
  showRadezuvUveBanner(timesheet: Partial<OfferState>, includeApprovedNotInvoiced = false): boolean {
    const { withInfoBanner, approvedAt, state, horizonOfferStatus, invoicedAt } = timesheet;
    if (!withInfoBanner || !approvedAt || state === 'delivered') return false;
    if (includeApprovedNotInvoiced && horizonOfferStatus === 'approved' && invoicedAt === null) return true;
    return noticedStatuses.includes(horizonOfferStatus ?? '');
  }
}
