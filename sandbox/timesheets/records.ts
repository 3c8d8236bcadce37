/*
 * Keeps the hours that workers log and leads them from entry to decision. Entries pass through
 * draft, which allows gaps, and through complete, which doesn't, before create or update stores
 * them. The client then decides once, and a correction by the worker opens the decision again.
 * Approval pays into the wallets, while a correction or removal takes that back. Each of these
 * steps ends in changed, which tells both sides.
 */
import { type User } from '../accounts/users.ts';
import { type Agreement, type AgreementRate, Agreements, neverAcceptedStatuses } from '../agreements/records.ts';
import { DisplayError, NotFound, Refusal } from '../domain.ts';
import { Unread } from '../unread/unread.ts';
import { Wallets } from '../tax-and-super-sync/records.ts';
import type { World } from '../world.ts';
import { kmCentsOf } from './amounts.ts';
import { hoursAtStart } from './hours-at-start.ts';
import type { NotePhoto } from './photos.ts';

/**
 * The type of the report and the fields that draft copies both come from this list, so a new field
 * is added here once.
 */
const incidentFields = [
  'incidentDate',
  'incidentTime',
  'incidentLocation',
  'incidentWho',
  'incidentWhat',
  'incidentDetail',
  'incidentActionsTake',
  'incidentInjuriesDamage',
  'incidentStepsPrevent',
  'incidentWitness',
  'incidentAlreadyNotified',
  'incidentReportToOrg',
] as const;

type IncidentReport = Partial<Record<(typeof incidentFields)[number], string | null>>;

/**
 * Hours start as delivered, decide makes them approved or rejected, and update makes them
 * delivered again. From invoice_pending on, the worker can't change them any more.
 */
export type TimesheetState =
  | 'delivered'
  | 'approved'
  | 'rejected'
  | 'voided'
  | 'invoice_pending'
  | 'collection_pending'
  | 'overdue'
  | 'carer_paid';

export interface HealthChange {
  id: string;
  healthChangeAdditionalDetails: string;
  shareHealthChangeInformation: boolean | null;
  answers: { questionId: string; answer: boolean }[];
}

export interface Timesheet {
  /** Not there until it is saved. */
  id?: string;
  agreement: Agreement;
  state: TimesheetState;
  createdAt: Date;
  start?: Date;
  end?: Date;
  /** This and the price of a kilometre are as they were when the hours were logged. */
  rate?: AgreementRate;
  /**
   * Zero if the agreement pays no travel.
   */
  kmCents: number;
  kmTravelled: number;
  notes: string;
  photos: NotePhoto[];
  /** The client's contacts who got the note. */
  sharedWith: { id: string; name: string }[];
  /** The planned session that they were logged for. */
  sessionId?: string;
  incident?: IncidentReport;
  showIncidentToClient?: boolean | null;
  health?: HealthChange;
  /**
   * Set by decide and cleared by update. isDue counts from it.
   */
  approvedAt?: Date;
  invoicedAt?: Date;
  consumerPaidAt?: Date;
  carerPaidAt?: Date;
  queriedAt?: Date;
  /** Early payment through the finance partner. */
  vezoro?: { status: 'requested' | 'declined' | 'paid'; requestedAt: Date; answeredAt?: Date };
  /** Payment within ten days: what became of it, and the reason of a risk. */
  horizon?: { status: string; reason?: string; answeredAt: Date };
  /** The client has decided, and the worker has not seen it. */
  isNewForWorker?: boolean;
}

/**
 * As entered: times are still text, and anything may be missing, since draft also has to work on a
 * half-filled form.
 */
export interface TimesheetAttributes extends IncidentReport {
  agreementId?: string;
  agreementRateId?: string | null;
  startTime?: string;
  endTime?: string;
  shiftNotes?: string;
  scheduledEventUniqueId?: string;
  kmTravelled?: number | null;
  showIncidentToClient?: boolean | null;
}

const mostKilometres = 1000;
const dayMs = 24 * 60 * 60 * 1000;

/**
 * The message goes out twice, as the error itself and under the name of the field it belongs to.
 */
const invalid = (message: string, field: string) =>
  new DisplayError(message, { code: 'VALIDATION_ERROR', validation: { [field]: message } });

/** The hours that workers logged. */
export class Timesheets {
  /**
   * Saved hours only. What draft returns is not in here until create adds it.
   */
  readonly all: Timesheet[];
  /** Ids of workers. */
  readonly withoutBankAccount = new Set<string>();
  private readonly world: World;
  /**
   * Raised before use, so the first new id is 8101.
   */
  private lastId = 8100;

  constructor(world: World) {
    this.world = world;
    this.all = hoursAtStart(world);
  }

  /** The latest first. */
  of({ id }: User): Timesheet[] {
    // The filter makes a new array, so sorting it leaves the order of all alone. Saved hours have
    // a start, since complete insists on one.
    return this.all
      .filter(({ agreement: { worker, client } }) => worker.id === id || client.id === id)
      .sort((one, other) => +other.start! - +one.start!);
  }

  /** Only the two whom it joins may know of it. */
  named(user: User, id: string): Timesheet {
    // Searches only the user's own hours, so the id of somebody else's gives the same error as one
    // that doesn't exist.
    const found = this.of(user).find(timesheet => timesheet.id === id);
    if (!found) throw new NotFound('support hours');
    return found;
  }

  /** Without one, no hours can be logged: there is nowhere to pay for them. */
  hasBankAccount({ id }: User): boolean {
    return !this.withoutBankAccount.has(id);
  }

  count(user: User, wanted: 'pending' | 'approved'): number {
    // Any state but delivered counts as approved here, so the two counts add up to all hours of
    // the user.
    return this.of(user).filter(({ state }) => (state === 'delivered') === (wanted === 'pending')).length;
  }

  /** What the entries would make, unsaved. The fields that are still empty stay so. */
  draft(worker: User, attributes: TimesheetAttributes): Timesheet {
    const agreement = this.world
      .get(Agreements)
      .of(worker)
      .find(({ id }) => id === attributes.agreementId);
    // Being part of the agreement is not enough: hours are logged by its worker.
    if (!agreement || agreement.worker.id !== worker.id) throw new NotFound('agreement');
    if (neverAcceptedStatuses.includes(agreement.status)) {
      throw new DisplayError('You need an accepted agreement before creating support hours');
    }
    const { agreementRates } = agreement;
    // A single agreed rate needs no choosing. With two and no choice the rate stays empty, which
    // draft accepts and complete refuses.
    const rateId = attributes.agreementRateId ?? (agreementRates.length === 1 ? agreementRates[0]!.id : undefined);
    const rate = agreementRates.find(({ id }) => id === rateId);
    if (attributes.agreementRateId && !rate) throw invalid('Choose one of the agreed rates', 'agreementRateId');

    const [start, end] = [attributes.startTime, attributes.endTime].map(time => (time ? new Date(time) : undefined));
    // Equal times pass here and are refused by complete. If one is missing, there is nothing to
    // compare yet.
    if (start && end && end < start) throw invalid('End time must be after the start time', 'endTime');
    const kmTravelled = attributes.kmTravelled ?? 0;
    // Both limits are allowed, and a missing distance counts as 0.
    if (kmTravelled < 0 || kmTravelled > mostKilometres) {
      throw invalid(`Kilometres must be between 0 and ${mostKilometres}`, 'kmTravelled');
    }
    // The report is kept only if it has a date. With just a location filled in, incident stays
    // undefined.
    const incident = Object.fromEntries(incidentFields.map(field => [field, attributes[field]]));
    // The rate is copied and the kilometre price worked out now, so that later changes to the
    // agreement don't alter these hours.
    return {
      agreement,
      state: 'delivered',
      createdAt: this.world.now(),
      start,
      end,
      rate: rate && { ...rate },
      kmCents: kmCentsOf(agreement),
      kmTravelled,
      notes: attributes.shiftNotes ?? '',
      photos: [],
      sharedWith: [],
      sessionId: attributes.scheduledEventUniqueId,
      incident: attributes.incidentDate ? incident : undefined,
      showIncidentToClient: attributes.incidentDate ? attributes.showIncidentToClient : undefined,
    };
  }

  create(worker: User, attributes: TimesheetAttributes): Timesheet {
    // complete runs before the counter, so refused entries use up no id.
    const timesheet = { ...this.complete(worker, attributes), id: String(++this.lastId) };
    this.all.push(timesheet);
    this.changed(timesheet);
    return timesheet;
  }

  /** Whatever stood there before, the client has to look at it again. */
  update(worker: User, id: string, attributes: TimesheetAttributes): Timesheet {
    const timesheet = this.named(worker, id);
    if (!this.canEdit(timesheet, worker)) throw new DisplayError('These support hours can no longer be changed');
    // Checked in full before anything is changed, so a refused correction leaves the old hours as
    // they were.
    const corrected = this.complete(worker, attributes);
    const { agreement, createdAt, photos, sharedWith, sessionId } = timesheet;
    const kept = { agreement, createdAt, photos, sharedWith, sessionId: corrected.sessionId ?? sessionId };
    // The same object is changed, so the one in all is up to date as well. What is kept goes last,
    // or the empty photos and contacts of the fresh draft would replace the real ones. The state
    // becomes delivered through the draft.
    Object.assign(timesheet, corrected, kept);
    // The draft doesn't have these two fields, so the assignment above would leave an old approval
    // standing.
    timesheet.approvedAt = undefined;
    timesheet.horizon = undefined;
    // The counterpart of pay in decide. Hours that were never approved come through here too.
    this.world.get(Wallets).takeBack(timesheet);
    this.changed(timesheet);
    return timesheet;
  }

  remove(worker: User, id: string): Timesheet {
    const timesheet = this.named(worker, id);
    if (!this.canEdit(timesheet, worker)) throw new DisplayError('These support hours can no longer be deleted');
    // named returns the very object that is in the list, so indexOf finds it.
    this.all.splice(this.all.indexOf(timesheet), 1);
    this.world.get(Wallets).takeBack(timesheet);
    this.changed(timesheet);
    return timesheet;
  }

  decide(client: User, id: string, state: 'approved' | 'rejected'): Timesheet {
    const timesheet = this.named(client, id);
    const { agreement } = timesheet;
    // The worker gets past named as well, so the client has to be checked for here.
    if (agreement.client.id !== client.id) throw new Refusal('Only the client decides', { code: 'FORBIDDEN' });
    // Guards against paying twice for one approval. After a correction the state is delivered and
    // the client can decide anew.
    if (timesheet.state !== 'delivered') throw new DisplayError('These support hours have been decided already');
    const now = this.world.now();
    timesheet.state = state;
    if (state === 'approved') {
      timesheet.approvedAt = now;
      this.world.get(Wallets).pay(timesheet);
      if (agreement.worker.radezuvUveOffer?.status === 'opted_in') {
        timesheet.horizon = { status: 'approved', answeredAt: now };
      }
    }
    this.changed(timesheet, true);
    return timesheet;
  }

  /** Until they are invoiced. */
  canEdit({ state, agreement }: Timesheet, { id }: User): boolean {
    // Rejected hours stay open so that the worker can correct them and hand them in again.
    return agreement.worker.id === id && ['delivered', 'approved', 'rejected'].includes(state);
  }

  /**
   * Gives the date and not a yes or no: ten times 24 hours after approval, or undefined without
   * one.
   */
  isDue({ approvedAt }: Timesheet): Date | undefined {
    return approvedAt && new Date(+approvedAt + 10 * dayMs);
  }

  /** What a client has to decide, and what is decided that a worker has not seen. */
  newFor(userId: string): number {
    return this.all.filter(
      ({ agreement: { worker, client }, state, isNewForWorker }) =>
        (client.id === userId && state === 'delivered') || (worker.id === userId && isNewForWorker),
    ).length;
  }

  seen(timesheet: Timesheet, { id }: User): void {
    // Only the worker's own look clears the mark. Looking again does nothing, so Unread isn't told
    // without a change.
    if (!timesheet.isNewForWorker || timesheet.agreement.worker.id !== id) return;
    timesheet.isNewForWorker = false;
    this.world.get(Unread).tell(id);
  }

  private complete(worker: User, attributes: TimesheetAttributes): Timesheet {
    // The first check that fails ends it, so the worker hears of one problem at a time, those
    // found by draft first.
    const timesheet = this.draft(worker, attributes);
    if (!timesheet.start || !timesheet.end) throw invalid("Start and end can't be blank", 'startTime');
    if (+timesheet.start === +timesheet.end) throw invalid('End time must be after the start time', 'endTime');
    // An end at this very moment is still accepted.
    if (timesheet.end > this.world.now()) throw invalid('Support hours can’t end in the future', 'endTime');
    if (!timesheet.rate) throw invalid("Rate can't be blank", 'agreementRateId');
    if (!timesheet.notes.trim()) throw invalid("Support notes can't be blank", 'shiftNotes');
    return timesheet;
  }

  private changed(timesheet: Timesheet, isNewForWorker = false): void {
    const { worker, client } = timesheet.agreement;
    // Set before anyone is told, so that newFor already counts right. Only a decision passes true;
    // after the worker's own changes there is nothing new for the worker.
    timesheet.isNewForWorker = isNewForWorker;
    for (const { id } of [worker, client]) {
      this.world.get(Unread).tell(id);
      // The record of each tells whether hours were ever approved, and whether some wait.
      this.world.push({ channel: 'AccountChannel', userId: id, data: {} });
    }
  }
}
