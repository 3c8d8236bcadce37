/*
 * Answers the app's queries, changes and web requests about support hours, from draft to payment.
 * Resolvers and routes take the Timesheets store and the signed-in user from timesheetsFor, let
 * the store find or change a record and hand that record back. The EventDelivery, ShiftNote and
 * SupportHealthChange resolvers then work out the fields asked for, so stored times and statuses
 * are translated there. Rules such as canShare and canDeletePhotos serve both the flags the app
 * reads and the checks made before a change.
 */
import type { User } from '../accounts/users.ts';
import { asDocument, asList } from '../common/documents.ts';
import { pageOf } from '../common/paging.ts';
import { inSydney, written } from '../common/times.ts';
import { Contacts } from '../contacts/records.ts';
import { Answer, type Caller, DisplayError, type Domain, NotFound, Refusal, signedIn } from '../domain.ts';
import { askForImpressions } from '../session-impressions/session-impressions.ts';
import { amountsOf, durationOf, financeFee, hoursOf, warningsOf } from './amounts.ts';
import { questionNamed, questionsFor } from './health.ts';
import { InfoBanners } from './info-banners.ts';
import { type NotePhoto, toPhoto } from './photos.ts';
import { type HealthChange, type Timesheet, Timesheets } from './records.ts';

const timesheetsFor = (caller: Caller) => [caller.world.get(Timesheets), signedIn(caller)] as const;
const isWorkerOf = ({ agreement }: Timesheet, { id }: User) => agreement.worker.id === id;
/**
 * A missing time stays undefined instead of reaching written, so what has not happened yet comes
 * out empty.
 */
const isWritten = (time?: Date) => time && written(time);
/**
 * Saved answers alone are no observation: at least one has to be truthy. No health record, or one
 * with every answer false, gives false.
 */
const hasObservation = ({ health }: Timesheet) => !!health?.answers.some(({ answer }) => answer);
const checkedQuestions = ({ health }: Timesheet) =>
  health?.answers.filter(({ answer }) => answer).map(({ questionId }) => questionNamed(questionId)) ?? [];

/** Both who may read a record may read its amounts, each with a fee of their own. */
const amounts = Object.fromEntries(
  `rate rateKindLabel hourlyFee netHourlyRate deliveredCost totalFee total feePercentage vezoroFeePercentage
   hourlyVezoroFee vezoroDisplayable perKmRateInDollars totalTravelledInDollars totalTravelFee totalTravelExpense
   totalWithTravelCost`
    .split(/\s+/)
    .map(field => [
      field,
      (timesheet: Timesheet, _: unknown, caller: Caller) =>
        amountsOf(timesheet, signedIn(caller))[field as keyof ReturnType<typeof amountsOf>],
    ]),
);

/**
 * A request that was not declined decides the status, so 'requested' gives 'vezoro_requested'.
 * Without one, or after a refusal, an invoiced record whose worker is still unpaid gives
 * 'vezoro_available', which lets a worker ask again. A record not yet invoiced, or already paid
 * out, gives null.
 */
const paymentStatusOf = ({ vezoro, invoicedAt, carerPaidAt }: Timesheet) => {
  if (vezoro && vezoro.status !== 'declined') return `vezoro_${vezoro.status}`;
  return invoicedAt && !carerPaidAt ? 'vezoro_available' : null;
};

export const domain: Domain = {
  resolvers: {
    Query: {
      eventDeliveries: (_, { filter, onlyWithHealthMoodChanges, ...page }, caller) => {
        const [timesheets, me] = timesheetsFor(caller);
        // The filter splits the records in two: 'delivered' keeps those in that state, another
        // value keeps all the rest, and no filter keeps both. An approved record passes the filter
        // 'approved' because false === false, and fails 'delivered' because false === true.
        const rows = timesheets
          .of(me)
          .filter(({ state }) => !filter || (state === 'delivered') === (filter === 'delivered'))
          .filter(timesheet => !onlyWithHealthMoodChanges || hasObservation(timesheet));
        return pageOf(rows as (Timesheet & { id: string })[], page);
      },
      eventDelivery: (_, { id }, caller) => {
        const [timesheets, me] = timesheetsFor(caller);
        const timesheet = timesheets.named(me, id);
        // Opening a single record reports it to the store as seen by this user; listing records
        // does not.
        timesheets.seen(timesheet, me);
        return timesheet;
      },
      timesheets: (_, __, caller) => {
        const [timesheets, me] = timesheetsFor(caller);
        const waiting = timesheets.of(me).filter(({ state }) => state === 'delivered');
        return { totalUnapproveWithHealthChange: waiting.filter(hasObservation).length };
      },
      supportHealthChangeQuestionnaires: (_, { funding }) => questionsFor(funding),
    },
    Mutation: {
      newTimesheet: (_, { input }, caller) => {
        const [timesheets, me] = timesheetsFor(caller);
        return { timesheet: timesheets.draft(me, input.attributes) };
      },
      createTimesheet: (_, { input }, caller) => {
        const [timesheets, me] = timesheetsFor(caller);
        // The check stands before create, so a refusal leaves no new record. The status route
        // reports the same hasBankAccount as can_create.
        if (!timesheets.hasBankAccount(me)) throw new DisplayError('Add your bank account details first');
        return { timesheet: timesheets.create(me, input.attributes) };
      },
      updateTimesheet: (_, { input }, caller) => {
        const [timesheets, me] = timesheetsFor(caller);
        return { timesheet: timesheets.update(me, input.id, input.attributes) };
      },
      deleteTimesheet: (_, { input }, caller) => {
        const [timesheets, me] = timesheetsFor(caller);
        return { timesheet: timesheets.remove(me, input.id) };
      },
      approveTimesheet: (_, { input }, caller) => {
        const [timesheets, me] = timesheetsFor(caller);
        // The decision comes first: if decide throws, neither the banner nor the request for
        // impressions follows.
        const timesheet = timesheets.decide(me, input.id, 'approved');
        caller.world.get(InfoBanners).tellOfApproval(timesheet);
        askForImpressions(caller.world, timesheet.agreement);
        return { timesheet };
      },
      rejectTimesheet: (_, { input }, caller) => {
        const [timesheets, me] = timesheetsFor(caller);
        return { timesheet: timesheets.decide(me, input.id, 'rejected') };
      },
      createSupportHealthChangeAnswers: saveHealthChange,
      updateSupportHealthChangeAnswers: saveHealthChange,
      shareShiftNote: (_, { input }, caller) => {
        const [timesheets, me] = timesheetsFor(caller);
        const timesheet = timesheets.named(me, input.eventDeliveryId);
        const contact = caller.world.get(Contacts).named(me, input.contactId);
        if (!canShare(timesheet, me)) throw new DisplayError('This note can’t be shared');
        if (!contact.email || !contact.authorisedInformation) throw new DisplayError('This contact can’t get notes');
        // Mail is queued on each call, but a contact is listed once: sharing a note twice with one
        // contact gives two mails and one entry in sharedWith.
        caller.world.outbox.push({ kind: 'mail', to: contact.email, text: timesheet.notes });
        if (!timesheet.sharedWith.some(({ id }) => id === contact.id)) {
          timesheet.sharedWith.push({ id: contact.id, name: contact.name });
        }
        return { status: 'shared' };
      },
      deleteShiftNoteAsset: (_, { input }, caller) => {
        const [timesheets, me] = timesheetsFor(caller);
        // Searches only the records the store gives this user. Deleted photos still match here and
        // are ruled out on the next line, so deleting a photo twice ends as not found.
        const owner = timesheets.of(me).find(({ photos }) => photos.some(({ id }) => id === input.id));
        const photo = owner?.photos.find(({ id, deletedAt }) => id === input.id && !deletedAt);
        if (!owner || !photo) throw new NotFound('photo');
        if (!canDeletePhotos(owner, me)) throw new DisplayError('This photo can’t be deleted any more');
        if (!isWorkerOf(owner, me) && !input.deletionReason) throw new Refusal('Give a reason');
        // The photo is marked, not removed: its entry stays in photos, and the images resolver
        // leaves it out.
        Object.assign(photo, { deletedAt: caller.world.now(), deletionReason: input.deletionReason });
        return {};
      },
    },
    EventDelivery: {
      ...amounts,
      consumer: ({ agreement }: Timesheet) => agreement.client,
      createdAt: ({ createdAt }: Timesheet) => written(createdAt),
      deliveredStartTime: ({ start }: Timesheet) => isWritten(start),
      deliveredEndTime: ({ end }: Timesheet) => isWritten(end),
      // The day is taken in Sydney's time, because a start at 20:00 UTC already falls on the next
      // day there.
      deliveryDate: ({ start }: Timesheet) => start && inSydney(start).toFormat('dd MMM yyyy'),
      deliveredHoursAndMinutes: durationOf,
      deliveredHours: hoursOf,
      actualState: ({ state }: Timesheet) => state,
      approvedAt: ({ approvedAt }: Timesheet) => isWritten(approvedAt),
      invoicedAt: ({ invoicedAt }: Timesheet) => isWritten(invoicedAt),
      consumerPaidAt: ({ consumerPaidAt }: Timesheet) => isWritten(consumerPaidAt),
      collectedAt: ({ consumerPaidAt }: Timesheet) => isWritten(consumerPaidAt),
      carerPaidAt: ({ carerPaidAt }: Timesheet) => isWritten(carerPaidAt),
      workerPaymentQueriedAt: ({ queriedAt }: Timesheet) => isWritten(queriedAt),
      paymentDueByDate: (timesheet, _, { world }) => isWritten(world.get(Timesheets).isDue(timesheet)),
      paymentTooltip: ({ state, agreement }: Timesheet, _, caller) =>
        state === 'overdue' && isWorkerOf({ agreement } as Timesheet, signedIn(caller))
          ? '<p>The funding source is late. <strong>We are following it up</strong> and will tell you as soon as it pays.</p>'
          : null,
      agreementRateId: ({ rate }: Timesheet) => rate?.id,
      warnings: warningsOf,

      isPending: ({ state }: Timesheet) => state === 'delivered',
      canEditApproved: canEdit,
      warnEdit: ({ approvedAt }: Timesheet) => !!approvedAt,
      deletable: canEdit,
      canDeleteAssets: (timesheet: Timesheet, _, caller) => canDeletePhotos(timesheet, signedIn(caller)),
      canQuery: ({ state }: Timesheet) => state === 'overdue',

      carerPaidStatus: paymentStatusOf,
      carerPaidByVezoro: ({ vezoro }: Timesheet) => vezoro?.status === 'paid',
      // Puts a 5 before the record's id, so record 12 has statement '512'; statementOf takes it
      // off again. There is no statement before the invoice.
      carerInvoiceStatementId: ({ id, invoicedAt }: Timesheet) => (invoicedAt ? `5${id}` : null),
      vezoroAvailable: timesheet => paymentStatusOf(timesheet) === 'vezoro_available',
      vezoroRequested: ({ vezoro }: Timesheet) => !!vezoro,
      vezoroRequestedStatus: ({ vezoro }: Timesheet) => vezoro?.status,
      vezoroRequestedAt: ({ vezoro }: Timesheet) => isWritten(vezoro?.requestedAt),
      // One answeredAt serves both outcomes, so the status decides whether it shows as the time of
      // approval or of refusal.
      vezoroApprovedAt: ({ vezoro }: Timesheet) => isWritten(vezoro?.status === 'paid' ? vezoro.answeredAt : undefined),
      vezoroDeclinedAt: ({ vezoro }: Timesheet) =>
        isWritten(vezoro?.status === 'declined' ? vezoro.answeredAt : undefined),
      invoiceCarerAdvanced: ({ vezoro }: Timesheet) => vezoro?.status === 'paid',

      horizonOfferStatus: ({ horizon }: Timesheet) => horizon?.status,
      horizonOfferDeclinedReason: ({ horizon }: Timesheet) => (horizon?.status === 'declined' ? horizon.reason : null),
      horizonOfferWarningReason: ({ horizon }: Timesheet) =>
        horizon?.status === 'approved_with_warning' ? horizon.reason : null,
      // The prefix takes in 'approved_with_warning' too; comparing with 'approved' would lose the
      // time of those offers.
      radezuvUveOfferApprovedAt: ({ horizon }: Timesheet) =>
        isWritten(horizon?.status.startsWith('approved') ? horizon.answeredAt : undefined),
      radezuvUveOfferDeclinedAt: ({ horizon }: Timesheet) =>
        isWritten(horizon?.status === 'declined' ? horizon.answeredAt : undefined),
      withInfoBanner: ({ horizon }: Timesheet, _, caller) => !!horizon && !!signedIn(caller).worker,

      hasIncident: ({ incident }: Timesheet) => !!incident,
      incidentReport: (timesheet: Timesheet, _, caller) =>
        isWorkerOf(timesheet, signedIn(caller)) || timesheet.showIncidentToClient ? timesheet.incident : null,

      withSupportHealthChange: hasObservation,
      supportHealthChange: (timesheet: Timesheet) => timesheet.health,
      supportHealthChangeCheckedQuestions: checkedQuestions,
      // The note is no object of its own: the whole record is passed on, and the ShiftNote and
      // ShiftNoteAttachments resolvers pick their parts from it.
      shiftNote: (timesheet: Timesheet) => timesheet,

      workerFirstDelivered: ({ agreement }: Timesheet, _, { world }) =>
        world.get(Timesheets).of(agreement.worker).length === 1,
      clientFirstApproved: ({ agreement }: Timesheet, _, { world }) =>
        world
          .get(Timesheets)
          .of(agreement.client)
          .filter(({ approvedAt }) => approvedAt).length === 1,
    },
    ShiftNote: {
      description: ({ notes }: Timesheet) => notes,
      canShareShiftNote: (timesheet: Timesheet, _, caller) => canShare(timesheet, signedIn(caller)),
      sharedContactsCount: ({ sharedWith }: Timesheet) => sharedWith.length,
      sharedContacts: ({ sharedWith }: Timesheet) => sharedWith,
      attachments: (timesheet: Timesheet) => timesheet,
    },
    ShiftNoteAttachments: {
      canDeleteFlag: (timesheet: Timesheet, _, caller) => canDeletePhotos(timesheet, signedIn(caller)),
      images: ({ photos }: Timesheet) => photos.filter(({ deletedAt }) => !deletedAt),
    },
    ShiftNoteImage: {
      asset: ({ key }: NotePhoto) => ({ url: `/app/note_photos/${key}` }),
      category: () => 'shift_note',
      createdAt: ({ createdAt }: NotePhoto) => written(createdAt),
      updatedAt: ({ createdAt }: NotePhoto) => written(createdAt),
    },
    SupportHealthChange: {
      noObservation: ({ answers }: HealthChange) => !answers.some(({ answer }) => answer),
      supportHealthChangeAnswers: ({ answers }: HealthChange) =>
        answers.map(({ questionId, answer }) => ({
          id: `60${questionId}`,
          supportNoteQuestionnaireId: questionId,
          supportNoteQuestion: questionNamed(questionId),
          answer,
        })),
    },
  },
  routes: {
    'GET /api/v1/event_deliveries/status': caller => {
      const [timesheets, me] = timesheetsFor(caller);
      return asDocument({ status: { can_create: timesheets.hasBankAccount(me) } });
    },
    'GET /api/v1/event_deliveries/count': caller => {
      const [timesheets, me] = timesheetsFor(caller);
      return { approved: timesheets.count(me, 'approved'), pending: timesheets.count(me, 'pending') };
    },
    'GET /api/v1/event_deliveries/info_banners': caller => asList(caller.world.get(InfoBanners).of(signedIn(caller))),
    'POST /api/v1/event_deliveries/info_banners/dismiss': caller => {
      caller.world.get(InfoBanners).dismiss(signedIn(caller));
      return { message: 'Dismissed' };
    },
    'POST /api/v1/event_deliveries/shift_notes/:id/upload_assets': caller => {
      const [timesheets, me] = timesheetsFor(caller);
      const timesheet = timesheets.named(me, caller.params['id']!);
      if (!timesheets.canEdit(timesheet, me)) throw new Refusal('These support hours can no longer be changed');
      const files = (caller.form?.getAll('assets[]') ?? []).filter(file => file instanceof Blob);
      if (!files.length) throw new Refusal('Photos can’t be blank');
      // One file of another type refuses the whole upload, and as this runs before the push, no
      // photo of that batch is kept.
      if (files.some(({ type }) => !type.startsWith('image/'))) throw new Refusal('Photos must be images');
      timesheet.photos.push(...files.map(file => toPhoto(file, caller.world.now())));
      return { message: 'Photos uploaded' };
    },
    'GET /note_photos/:key': ({ world, params }) =>
      world
        .get(Timesheets)
        .all.flatMap(({ photos }) => photos)
        .find(({ key }) => key === params['key'])?.file ?? new Answer(404),
    'GET /api/v1/workers/billing/vezoro_remittance/:id': caller => {
      const timesheet = statementOf(caller);
      const { total } = amountsOf(timesheet, signedIn(caller));
      // The total comes as text, so the dollar sign and commas have to go before Number can read
      // it: '$1,234.50' becomes 123450 cents.
      const cents = Math.round(Number(total.replace(/[$,]/g, '')) * 100);
      // financeFee counts hundredths of a percent, hence the 10,000. If it were 150, or 1.5%,
      // 123450 cents would give 1851.75, rounded to 1852, and 121598 net. The net is taken from
      // the rounded fee, so the two add up to the total.
      const fee = Math.round((cents * financeFee) / 10_000);
      return {
        data: {
          id: caller.params['id'],
          type: 'vezoro_remittance',
          attributes: {
            carer_invoice_reference: `INV-${timesheet.id}`,
            invoice: `/invoices/${timesheet.id}`,
            total_invoice_amount: cents / 100,
            vezoro_fee_percentage: `${financeFee / 100}%`,
            total_vezoro_fee: fee / 100,
            total_net_amount: (cents - fee) / 100,
          },
        },
      };
    },
    'POST /carer_invoice_statements/:id/express_pay': caller => {
      const timesheet = statementOf(caller);
      // A declined request passes, as paymentStatusOf counts it as available; a record already
      // paid out does not.
      if (paymentStatusOf(timesheet) !== 'vezoro_available') throw new Refusal('It has been requested already');
      // Replaces the whole object, so an earlier refusal and its answer time are gone. The status
      // is now 'vezoro_requested', which stops a second call.
      timesheet.vezoro = { status: 'requested', requestedAt: caller.world.now() };
      return { message: 'Requested' };
    },
  },
};

/**
 * Has the signature of a resolver, so EventDelivery can use it directly. It has to stay a function
 * declaration: domain reads it while the module loads, when a const defined down here could not be
 * read yet.
 */
function canEdit(timesheet: Timesheet, _: unknown, caller: Caller): boolean {
  const [timesheets, me] = timesheetsFor(caller);
  return timesheets.canEdit(timesheet, me);
}

/**
 * Sharing is for the client of the agreement, and not while the hours await a decision or after
 * they were rejected or voided.
 */
const canShare = ({ agreement, state }: Timesheet, { id }: User) =>
  agreement.client.id === id && !['delivered', 'rejected', 'voided'].includes(state);

/** The worker while the hours can change, the client always: the photos show the client's home. */
const canDeletePhotos = ({ agreement, state }: Timesheet, { id }: User) =>
  agreement.client.id === id || ['delivered', 'approved', 'rejected'].includes(state);

/**
 * Serves both creating and updating; only an update has to name the id of what is stored.
 */
function saveHealthChange(
  _: unknown,
  {
    input: { id, healthChangeAttributes, answerAttributes },
  }: {
    input: { id?: string; healthChangeAttributes: Record<string, never>; answerAttributes: HealthChange['answers'] };
  },
  caller: Caller,
) {
  const [timesheets, me] = timesheetsFor(caller);
  const { eventDeliveryId, healthChangeAdditionalDetails, shareHealthChangeInformation } = healthChangeAttributes;
  const timesheet = timesheets.named(me, eventDeliveryId!);
  if (!isWorkerOf(timesheet, me)) throw new Refusal('Only the worker answers these', { code: 'FORBIDDEN' });
  // With nothing stored, no id can match, so an update never creates the first observation.
  if (id && timesheet.health?.id !== id) throw new NotFound('observation');
  // Replaced as a whole: details left out become '' and answers not sent are gone. Without a given
  // id one is made from the record's, so record 12 gets '612', and creating again overwrites what
  // was there.
  timesheet.health = {
    id: id ?? `6${timesheet.id}`,
    healthChangeAdditionalDetails: healthChangeAdditionalDetails ?? '',
    shareHealthChangeInformation: shareHealthChangeInformation ?? null,
    answers: answerAttributes,
  };
  return { supportHealthChange: timesheet.health };
}

/** The invoice statement of one record, which only its worker may read. */
function statementOf(caller: Caller & { params: Record<string, string> }): Timesheet {
  const [timesheets, me] = timesheetsFor(caller);
  const timesheet = timesheets.named(me, caller.params['id']!.slice(1));
  // Someone who is not the worker and a worker without an invoice get the same error, so it does
  // not tell which was the case.
  if (!isWorkerOf(timesheet, me) || !timesheet.invoicedAt) throw new NotFound('statement');
  return timesheet;
}
