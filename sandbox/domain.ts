import type { User } from './accounts/users.ts';
import type { World } from './world.ts';

/** What every resolver and REST handler gets: the back end's whole state, and who asks. */
export interface Caller {
  world: World;
  user?: User;
}

// eslint-disable-next-line @typescript-eslint/no-explicit-any -- the schema checks what comes in
export type Resolver = (parent: any, input: any, caller: Caller) => unknown;

export interface RestRequest extends Caller {
  params: Record<string, string>;
  query: URLSearchParams;
  headers: Record<string, string | undefined>;
  // eslint-disable-next-line @typescript-eslint/no-explicit-any -- each handler knows its own body
  body: any;
  /** The parts of a multipart body. */
  form?: FormData;
  /** Puts a new world in the place of this one. */
  reset(): void;
}

export class Answer {
  readonly status: number;
  readonly body?: unknown;

  constructor(status: number, body?: unknown) {
    this.status = status;
    this.body = body;
  }
}

/** What one domain brings to the back end. Its schema stands beside it as a .graphql file. */
export interface Domain {
  resolvers?: Record<string, Record<string, Resolver>>;
  /** By method and path, such as "GET /api/v1/assets/:id". A ".json" at the path's end never matters. */
  routes?: Record<string, (request: RestRequest) => unknown>;
  /** By name of the live channel: what happens when somebody subscribes to it or sends an action on it. */
  channels?: Record<string, Channel>;
}

export interface Channel {
  /** Throwing here refuses the subscription. */
  subscribed?(caller: Caller, parameters: Record<string, unknown>): void;
  /** The name of the action stands in the data under `action`. */
  received?(caller: Caller, data: Record<string, unknown>, parameters: Record<string, unknown>): void;
}

interface ErrorExtensions {
  code?: string;
  display_message?: boolean;
  validation?: Record<string, string | string[]>;
}

/** A refusal as the app reads it: `extensions` of a GraphQL error. */
export class Refusal extends Error {
  readonly extensions: ErrorExtensions;

  constructor(message: string, extensions: ErrorExtensions = {}) {
    super(message);
    this.extensions = extensions;
  }
}

export class NotFound extends Refusal {
  constructor(what: string) {
    super(`There is no such ${what}`, { code: 'NOT_FOUND' });
  }
}

/** A refusal whose message the app may show to the person. */
export class DisplayError extends Refusal {
  constructor(message: string, extensions: ErrorExtensions = {}) {
    super(message, { ...extensions, display_message: true });
  }
}

export function signedIn({ user }: Caller): User {
  if (!user) throw new Refusal('Please sign in', { code: 'AUTHENTICATION_ERROR' });
  return user;
}
