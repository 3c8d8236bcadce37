import { EventEmitter } from 'node:events';
import type { User } from './accounts/users.ts';

export interface PlannedFault {
  /** A root field of GraphQL, or a REST path. */
  name: string;
  error?: Error;
  /** A REST status to answer with. */
  status?: number;
  body?: unknown;
  delayMs?: number;
}

export interface LiveMessage {
  channel: string;
  data: unknown;
  /** Only this person's subscriptions; absent means everybody's. */
  userId?: string;
  /** Only subscriptions with these parameters. */
  parameters?: Record<string, unknown>;
}

type State<Kind> = new (world: World) => Kind;

/**
 * All that the back end knows. Each domain keeps its records in a class of its own, made when it is first asked for:
 * `world.get(Jobs)`. A new world is a reset.
 */
export class World {
  private readonly states = new Map<State<unknown>, unknown>();

  /** Every address answers 503 while this is set. */
  isDown = false;
  /** How far the back end's clock is ahead of the machine's. */
  clockOffsetMs = 0;
  tokenLifeSeconds = 24 * 60 * 60;
  /** What was sent by SMS and mail, newest last. */
  readonly outbox: { kind: 'sms' | 'mail'; to: string; text: string }[] = [];
  /** What the analytics client delivered, oldest first. */
  readonly analytics: Record<string, unknown>[] = [];
  /** The calls that came in, oldest first: the root field or path, with what was sent. */
  readonly calls: { name: string; input: unknown; user?: User; headers: Record<string, string | undefined> }[] = [];
  /** Feature flags that are on, for everybody or by e-mail address. */
  readonly flags = new Map<string, boolean | string[]>();
  /** What waits for the next call of its name. */
  readonly faults: PlannedFault[] = [];
  readonly live = new EventEmitter<{ message: [LiveMessage] }>();

  get<Kind>(state: State<Kind>): Kind {
    if (!this.states.has(state)) this.states.set(state, new state(this));
    return this.states.get(state) as Kind;
  }

  now(): Date {
    return new Date(Date.now() + this.clockOffsetMs);
  }

  /** Makes the next call of a root field or path fail. */
  failNext(name: string, fault: Error | { status: number; body?: unknown }): void {
    this.faults.push(fault instanceof Error ? { name, error: fault } : { name, ...fault });
  }

  delayNext(name: string, delayMs: number): void {
    this.faults.push({ name, delayMs });
  }

  takeFaults(name: string): PlannedFault[] {
    const due = this.faults.filter(fault => fault.name === name);
    const failure = due.find(fault => fault.delayMs === undefined);
    const delay = due.find(fault => fault.delayMs !== undefined);
    const taken = [delay, failure].filter(fault => fault !== undefined);
    for (const fault of taken) this.faults.splice(this.faults.indexOf(fault), 1);
    return taken;
  }

  /** Sends a live message after the answer of the call that causes it. */
  push(message: LiveMessage): void {
    setTimeout(() => this.live.emit('message', message), 20);
  }
}
