import { inject } from '@angular/core';
import { SendOnce } from '@core/api/send-once.service';
import { dollarsIn } from '@core/util/money';
import { type EditableAgreement, EMPTY_RATE_SCHEDULE } from '@domains/agreements/agreement-record';
import { AgreementsService, type OfferAttributes } from '@domains/agreements/agreements.service';
import type { OfferedAgreement, RatesAndTerms, SentOffer } from '@domains/agreements/offer';
import { offerAttributes } from './offer-attributes';
import type { OfferForm } from './schedule/offer-schedule';

/** Sends one offer, or one change. */
export function injectSendOffer() {
  const agreements = inject(AgreementsService);
  const sending = inject(SendOnce);

  const change = (isAccepted: boolean | undefined, attributes: OfferAttributes) =>
    agreements[isAccepted ? 'amendAgreement' : 'updateOffer']({ attributes });

  /** A worker can offer a client a new agreement only while there is no other. */
  const findWith = async (clientId: string) => {
    const { nodes } = (await agreements.getAgreementList('myClients')).myClients;
    const arrived = nodes.find(({ otherUser, status }) => otherUser.id === clientId && status !== 'terminated');
    if (arrived) agreements.changes.tell();
    return arrived;
  };

  return async (agreement: OfferedAgreement, form: OfferForm, entered: RatesAndTerms): Promise<SentOffer> => {
    const attributes = offerAttributes(agreement, form, entered);
    const { id, isAccepted, otherUser } = agreement;
    const create = (): Promise<SentOffer | null | undefined> => agreements.createAgreement({ attributes });
    const sent = await (id
      ? change(isAccepted, attributes)
      : sending.run(`agreement with ${otherUser.id}`, create, () => findWith(otherUser.id), {
          words: attributes,
          correct: async arrived => {
            const standing = await agreements.getEditableAgreement(arrived!.id);
            return standing && change(standing.isAccepted, inPlaceOf(standing, attributes));
          },
        }));
    if (!sent) throw new Error('The back end gave no agreement');
    return sent;
  };
}

/** The rates that the first try has made go: the form would make them once more. */
function inPlaceOf({ id, agreementAmendment, agreementRates }: EditableAgreement, attributes: OfferAttributes) {
  const { consumerUserId: _, ratesInDollars, ...rest } = attributes;
  const made = (agreementAmendment?.agreementRates ?? agreementRates).map(rate => ({
    id: rate.id,
    rateName: rate.rateName,
    flatRate: rate.flatRate,
    rateDollars: dollarsIn(rate.rateCents),
    rateScheduleAttributes: rate.rateSchedule ?? EMPTY_RATE_SCHEDULE,
    _destroy: true,
  }));
  return { ...rest, id, ratesInDollars: [...ratesInDollars, ...made] };
}
