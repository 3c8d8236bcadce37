/*
 * Lets a signed-in person block and unblock another, and lists the reasons offered for unblocking.
 * Both actions share one function and differ only in the flag they pass to Blocks.
 */
import { Users } from '../accounts/users.ts';
import { asDocument } from '../common/documents.ts';
import { type Domain, NotFound, type RestRequest, signedIn } from '../domain.ts';
import { Blocks } from './records.ts';

const reasons = {
  resolved_issue: 'We have resolved the issue',
  blocked_by_mistake: 'I blocked them by mistake',
  work_together_again: 'I want to work with them again',
};

function block(request: RestRequest, isBlocked: boolean) {
  const user = signedIn(request);
  const other = request.world.get(Users).byId(request.params['id']!);
  // Naming oneself is answered like an unknown person.
  if (!other || other === user) throw new NotFound('person');
  // This works in one direction: a block that the other person has set stays.
  request.world.get(Blocks).set(user, other, isBlocked);
  return {};
}

export const domain: Domain = {
  routes: {
    'GET /api/v1/incidents/users/:id/unblocks/new': () => asDocument({ reason_options: reasons }),
    'POST /api/v1/incidents/users/:id/blocks': request => block(request, true),
    'POST /api/v1/incidents/users/:id/unblocks': request => block(request, false),
  },
};
