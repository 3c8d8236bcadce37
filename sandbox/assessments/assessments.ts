/*
 * Lets clients read and answer the evaluations of their own agreements. The query and the mutation
 * both find the assessment through ownAssessment, and stored answers close it to a second try.
 */
import { type Caller, DisplayError, type Domain, NotFound, signedIn } from '../domain.ts';
import { Assessments } from './records.ts';

function ownAssessment(caller: Caller, id: string) {
  const client = signedIn(caller);
  // An assessment of another client gives the same NotFound as an unknown id.
  const own = caller.world
    .get(Assessments)
    .all.find(({ id: known, agreement }) => known === id && agreement.client === client);
  if (!own) throw new NotFound('evaluation');
  return own;
}

export const domain: Domain = {
  resolvers: {
    Query: { carerReliabilityAssessment: (_, { id }, caller) => ownAssessment(caller, id) },
    Mutation: {
      updateCarerReliabilityAssessment: (_, { input }, caller) => {
        const assessment = ownAssessment(caller, input.id);
        if (assessment.answers) throw new DisplayError('You have evaluated this already');
        assessment.answers = input.carerReliabilityAttributes;
        return {};
      },
    },
    User: {
      // A setting that was never made counts as agreement; an explicit false does not.
      optInCarerReliabilityAssessment: user => !!user.client && user.optInCarerReliabilityAssessment !== false,
    },
  },
};
