/*
 * Answers the queries and mutations on agreements between a worker and a client, plus one REST
 * route. Reads go straight to the records in the caller's world, narrowed to agreements that the
 * signed-in person is a side of. The main writes are handed to the functions of changes.ts, which
 * check the status, while the answer to an organisation's terms is stored here. Looking at a
 * single agreement also clears its unread marks, so that query changes state.
 */
import { pageOf } from '../common/paging.ts';
import { type Caller, type Domain, NotFound, Refusal, type Resolver, signedIn } from '../domain.ts';
import { Calendar } from '../scheduling/calendar.ts';
import { agreementFields } from './agreement-fields.ts';
import { amendAgreement, respond, sendOffer, terminate, updateOffer, withdraw } from './changes.ts';
import { type OrganisationTerm, OrganisationTerms } from './organisation-terms.ts';
import { Agreements } from './records.ts';

function ownAgreements(side: 'worker' | 'client'): Resolver {
  return (_, page, caller) => {
    const me = signedIn(caller);
    // The filter makes a new array, so the reverse below leaves the stored order alone. New
    // agreements are pushed to the end, which puts the latest first on the page.
    const own = caller.world.get(Agreements).all.filter(agreement => agreement[side] === me);
    return pageOf(own.reverse(), page);
  };
}

function agreementOf(caller: Caller, id: string) {
  const agreement = caller.world
    .get(Agreements)
    .of(signedIn(caller))
    .find(agreement => agreement.id === id);
  // An agreement of two other people gives the same error as an id that doesn't exist.
  if (!agreement) throw new NotFound('agreement');
  return agreement;
}

export const domain: Domain = {
  resolvers: {
    Query: {
      agreement: (_, { id }, caller) => {
        const agreement = agreementOf(caller, id);
        // Only the viewer's own marks go. The other side keeps theirs until they open the
        // agreement.
        caller.world.get(Agreements).see(agreement, signedIn(caller));
        return agreement;
      },
      agreementWithScheduledEvents: (_, { id }, caller) => {
        const { daysAndTimes, amendment } = agreementOf(caller, id);
        const series = caller.world.get(Calendar).of(signedIn(caller));
        // Without an amendment there are no days, so amendmentHasValidTimes and
        // agreementTimesChanged both come out false.
        const days = Object.values(amendment?.daysAndTimes ?? {});
        return {
          agreementHasScheduledEvents: series.some(({ agreement }) => agreement.id === id),
          amendmentHasValidTimes: days.some(({ expectedSessions }) => expectedSessions.length),
          agreementTimesChanged: !!amendment && JSON.stringify(amendment.daysAndTimes) !== JSON.stringify(daysAndTimes),
        };
      },
      myClients: ownAgreements('worker'),
      myWorkers: ownAgreements('client'),
      userOrganisationTerm: (_, { consumerId }, caller) =>
        caller.world.get(OrganisationTerms).between(signedIn(caller), consumerId),
    },
    Mutation: {
      sendOffer: (_, { input }, caller) => sendOffer(caller, input.attributes),
      updateOffer: (_, { input }, caller) => updateOffer(caller, input.attributes),
      amendAgreement: (_, { input }, caller) => amendAgreement(caller, input.attributes),
      // The changed agreement that respond returns is dropped here, and the caller gets an empty
      // object.
      respondToAgreementOffer: (_, { input }, caller) => {
        respond(caller, input);
        return {};
      },
      terminateAgreement: (_, { input }, caller) => terminate(caller, input.id),
      // A worker turns down what a client asked for. An offer of their own goes through the
      // decline_offer route instead, and either way the agreement is removed.
      declineAgreement: (_, { input }, caller) => withdraw(caller, input.id, ['requested']),
      acceptCancelUserOrganisationTerm: (_, { input }, caller) => {
        const { id } = signedIn(caller);
        const { all } = caller.world.get(OrganisationTerms);
        // The worker's own id is part of the search, so somebody else's terms count as missing.
        const term = all.find(term => term.id === input.userOrganisationTermId && term.carerId === id);
        if (!term) throw new Refusal('There are no such terms', { code: 'NOT_FOUND' });
        term.status = input.action;
        return { userOrganisationTerm: term };
      },
    },
    ...agreementFields,
    UserOrganisationTerm: {
      isClientLinkedToOrg: () => true,
      // The popup goes on showing for pending and for cancelled terms.
      isShowingTermPopup: ({ status }: OrganisationTerm) => status !== 'accepted',
    },
  },
  routes: {
    'POST /agreements/:id/decline_offer': caller => {
      withdraw(caller, caller.params['id']!, ['initiated', 'offer_amended', 'offer_declined']);
      return {};
    },
  },
};
