import { inject } from '@angular/core';
import { Delivery } from '@core/api';
import { isDeepEqual } from '@core/util/equality';
import { dollarsIn } from '@core/util/money';
import { type AgreementRate, type EditableAgreement, EMPTY_RATE_SCHEDULE } from '@domains/agreements/agreement-record';
import {
  AgreementsService,
  type AgreementSupportTerms,
  type OfferAttributes,
} from '@domains/agreements/agreements.service';
import {
  type OfferedAgreement,
  type OfferedRate,
  type RatesAndTerms,
  type SentOffer,
  withPendingChanges,
} from '@domains/agreements/offer';
import { toTexts } from '../forms/support-terms';
import { offerAttributes } from './offer-attributes';
import { type OfferForm, offerForm } from './schedule/offer-schedule';

/**
 * Sends one offer, or one change. Sent twice, a new offer would exist twice, and each new rate of a changed one: after a
 * lost answer what has arrived counts, and what the worker has corrected since corrects it.
 */
export function injectOfferDelivery() {
  const agreements = inject(AgreementsService);
  const delivery = new Delivery<SentOffer>();
  /** What the back end held when an answer was lost. */
  let standing: EditableAgreement | null | undefined;

  const find = async ({ id, otherUser }: OfferedAgreement) => {
    if (id) return agreements.getEditableAgreement(id);
    const { nodes } = (await agreements.getAgreementList('myClients')).myClients;
    // A worker can offer a client a new agreement only while there is no other.
    const sent = nodes.find(one => one.otherUser.id === otherUser.id && one.status !== 'terminated');
    return sent && agreements.getEditableAgreement(sent.id);
  };

  const send = async ({ id, isAccepted }: OfferedAgreement, attributes: OfferAttributes): Promise<SentOffer> => {
    const sent = await (standing
      ? agreements[standing.isAccepted ? 'amendAgreement' : 'updateOffer']({
          attributes: inPlaceOf(standing, attributes),
        })
      : agreements[!id ? 'createAgreement' : isAccepted ? 'amendAgreement' : 'updateOffer']({ attributes }));
    if (!sent) throw new Error('The back end gave no agreement');
    return sent;
  };

  return (agreement: OfferedAgreement, form: OfferForm, entered: RatesAndTerms): Promise<SentOffer> => {
    const attributes = offerAttributes(agreement, form, entered);
    return delivery.run(
      () => send(agreement, attributes),
      async () => {
        standing = await find(agreement);
        const terms = standing && (await agreements.getAgreementSupportTermsById(standing.id));
        if (!standing || !terms || !isDeepEqual(saidBy(attributes), saidBy(asSent(standing, terms)))) return undefined;
        agreements.changes.tell();
        return standing;
      },
    );
  };
}

/** The rates that an earlier send has made are none of the form's. */
function inPlaceOf({ id, agreementAmendment, agreementRates }: EditableAgreement, attributes: OfferAttributes) {
  const { consumerUserId: _, ratesInDollars, ...rest } = attributes;
  const own = new Set(ratesInDollars.map(rate => rate.id));
  const others = (agreementAmendment?.agreementRates ?? agreementRates)
    .filter(rate => !own.has(rate.id))
    .map(rate => ({ ...rateAsSent(rate), budgetSupportTypes: undefined, _destroy: true }));
  return { ...rest, id, ratesInDollars: [...ratesInDollars, ...others] };
}

function asSent(standing: EditableAgreement, terms: AgreementSupportTerms): OfferAttributes {
  const proposed = withPendingChanges(standing);
  return offerAttributes(proposed, offerForm(proposed), {
    rates: proposed.agreementRates.map(rateAsSent),
    is_travel_expense: proposed.travelExpenseFlag,
    per_km_travel_rate: proposed.perKmRateInDollars,
    ...toTexts(terms.agreementAmendment ?? terms),
  });
}

const rateAsSent = ({ id, rateCents, rateSchedule, budgetSupportTypes, ...rate }: AgreementRate): OfferedRate => ({
  id,
  rateName: rate.rateName,
  rateDescription: rate.rateDescription,
  flatRate: rate.flatRate,
  rateDollars: dollarsIn(rateCents),
  rateScheduleAttributes: rateSchedule ?? EMPTY_RATE_SCHEDULE,
  budgetSupportTypes: budgetSupportTypes ?? [],
  _destroy: false,
});

/** What the client would read, without what only tells records apart. An empty answer is like none. */
function saidBy({ id: _, consumerUserId: __, ratesInDollars, ...rest }: OfferAttributes): unknown {
  const rates = ratesInDollars.filter(({ _destroy }) => !_destroy).map(({ id: _, ...rate }) => rate);
  const given = (_: string, value: unknown) => (value && (value as unknown[]).length !== 0 ? value : undefined);
  return JSON.parse(JSON.stringify({ ...rest, rates }, given));
}
