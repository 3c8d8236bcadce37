import type { APIRequestContext } from '@playwright/test';
import { expect } from './test.ts';

type Document<Data, Variables> = string & { readonly types?: (variables: Variables) => Data };

const headersOf = (email: string) => ({ authorization: `Bearer ${email}` });

/** Asks the sandbox what the app asks it, with the app's own documents, as the person with this e-mail address. */
export const asking =
  (request: APIRequestContext, email: string) =>
  async <Data, Variables>(query: Document<Data, Variables>, variables: Variables): Promise<Data> => {
    const answer = await request.post('/app/graphql', { headers: headersOf(email), data: { query, variables } });
    const { data, errors } = (await answer.json()) as { data: Data; errors?: unknown };
    expect(errors).toBeUndefined();
    return data;
  };

/** Calls a REST resource of the sandbox as the person with this e-mail address. */
export const calling =
  (request: APIRequestContext, email: string) =>
  async (method: string, path: string, data?: object): Promise<{ status: number; body: Record<string, unknown> }> => {
    const answer = await request.fetch(`/app${path}.json`, { method, headers: headersOf(email), data });
    return { status: answer.status(), body: await answer.json() };
  };
