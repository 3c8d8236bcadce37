import { expect, it, vi } from 'vitest';
import { DraftKeeper } from './draft-keeper';
import type { UserDraftService } from './user-draft.service';

type Input = Parameters<UserDraftService['createUpdateDeleteUserDraft']>[0];

/** A back end that answers when it is told to. */
function keeper() {
  const sent: string[] = [];
  const answers: { resolve: (draft: unknown) => void; reject: (failure: unknown) => void }[] = [];
  const createUpdateDeleteUserDraft = ({ action, attributes: { id, content } }: Input) => {
    sent.push([action, id, content].filter(Boolean).join(' '));
    return new Promise((resolve, reject) => answers.push({ resolve, reject }));
  };
  const outcome = { saved: vi.fn(), failed: vi.fn() };
  const drafts = { createUpdateDeleteUserDraft } as unknown as UserDraftService;
  const answer = async (draft: unknown = { id: '7' }) => {
    answers.shift()!.resolve(draft);
    await new Promise(done => setTimeout(done));
  };
  const refuse = async (failure: unknown = 'out of order') => {
    answers.shift()!.reject(failure);
    await new Promise(done => setTimeout(done));
  };
  return { draft: new DraftKeeper(drafts, outcome, 'postedJobPrivate'), sent, answer, refuse, outcome };
}

it('makes one draft of many changes, and writes only the newest of those that had to wait', async () => {
  const { draft, sent, answer, outcome } = keeper();
  for (const content of ['a', 'b', 'c']) draft.save(content);
  expect(sent).toEqual(['create a']);
  await answer();
  await answer();
  expect(sent).toEqual(['create a', 'update 7 c']);
  expect(outcome.saved).toHaveBeenCalledTimes(2);
});

it('tries again to make the draft after a failure, and goes on with what came meanwhile', async () => {
  const { draft, sent, answer, refuse, outcome } = keeper();
  draft.save('a');
  draft.save('b');
  await refuse();
  await answer();
  expect(sent).toEqual(['create a', 'create b']);
  expect([outcome.failed.mock.calls, draft.id]).toEqual([[['out of order']], '7']);
});

it('lets no late save bring back the draft of a posted job', async () => {
  const { draft, sent, answer } = keeper();
  draft.save('a');
  draft.save('b');
  const deleted = draft.delete();
  await answer();
  draft.save('c');
  await answer();
  await deleted;
  expect(sent).toEqual(['create a', 'delete 7']);
});

it('sends nothing more once the person has signed out', async () => {
  const { draft, sent, refuse } = keeper();
  draft.save('a');
  draft.save('b');
  await refuse({ requestEnded: true });
  await draft.settled();
  expect(sent).toEqual(['create a']);
});
