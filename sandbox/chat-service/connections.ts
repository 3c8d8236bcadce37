import { randomUUID } from 'node:crypto';
import type { User } from '../accounts/users.ts';

/** Who is connected to the chat, under a key that is good for this connection alone, and whom it may push to where. */
export class ChatConnections {
  readonly all = new Map<string, User>();
  /** What the back end gave a person to connect with. */
  readonly sessionTokens = new Map<string, User>();
  /** Push tokens by the id of their person, each with its service in front: "fcm:…". They outlive the connection. */
  readonly pushTokens = new Map<string, Set<string>>();
  /** While the line is broken nothing reaches the chat, and nobody hears from it. */
  isBroken = false;

  giveToken(user: User): string {
    const token = randomUUID();
    this.sessionTokens.set(token, user);
    return token;
  }

  open(user: User): string {
    const key = randomUUID();
    this.all.set(key, user);
    return key;
  }

  isOnline({ id }: User): boolean {
    return [...this.all.values()].some(user => user.id === id);
  }

  tokensOf({ id }: User): Set<string> {
    if (!this.pushTokens.has(id)) this.pushTokens.set(id, new Set());
    return this.pushTokens.get(id)!;
  }
}
