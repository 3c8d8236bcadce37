import type { APIRequestContext } from '@playwright/test';
import { expect } from './test.ts';

type Document<Data, Variables> = string & { readonly types?: (variables: Variables) => Data };

/** Asks the sandbox what the app asks it, with the app's own documents, as the person with this e-mail address. */
export const asking =
  (request: APIRequestContext, email: string) =>
  async <Data, Variables>(query: Document<Data, Variables>, variables: Variables): Promise<Data> => {
    const headers = { authorization: `Bearer ${email}` };
    const answer = await request.post('/app/graphql', { headers, data: { query, variables } });
    const { data, errors } = (await answer.json()) as { data: Data; errors?: unknown };
    expect(errors).toBeUndefined();
    return data;
  };
