/*
 * Pushes live messages to browsers over WebSocket. A client first gets a short-lived token, then
 * connects with it; openCable resolves the token to a user and converse runs the conversation on
 * that socket. Subscriptions live twice: per connection under the client's identifier, and in the
 * shared LiveSubscriptions set, which is searched for each message the world sends. Both must be
 * changed together, which is what leave and subscribe do.
 */
import { randomUUID } from 'node:crypto';
import type { Server } from 'node:http';
import { type WebSocket, WebSocketServer } from 'ws';
import type { User } from '../accounts/users.ts';
import { type Channel, Refusal } from '../domain.ts';
import type { World } from '../world.ts';

const tokenLifeMs = 60_000;
const pingMs = 3000;

/** Opens a live connection. Lives shortly, since it travels in an address. */
export class CableTokens {
  private readonly tokens = new Map<string, { user: User; expires: number }>();
  private readonly world: World;

  constructor(world: World) {
    this.world = world;
  }

  open(user: User): string {
    const token = randomUUID();
    this.tokens.set(token, { user, expires: this.world.now().getTime() + tokenLifeMs });
    return token;
  }

  /**
   * An unknown token and an expired one both give undefined. A token opened at second 0 works
   * until just before second 60.
   */
  userOf(token: string | null): User | undefined {
    const found = this.tokens.get(token ?? '');
    return found && found.expires > this.world.now().getTime() ? found.user : undefined;
  }
}

interface Subscription {
  user: User;
  channel: string;
  parameters: Record<string, unknown>;
  send(data: unknown): void;
}

/** Who listens to what at this moment. */
export class LiveSubscriptions {
  readonly all = new Set<Subscription>();

  constructor(world: World) {
    world.live.on('message', ({ channel, data, userId, parameters = {} }) => {
      for (const subscription of this.all) {
        // Without a userId the message goes to any user who follows the channel; with one, only to
        // that user's subscriptions.
        if (subscription.channel !== channel || (userId && subscription.user.id !== userId)) continue;
        const wanted = Object.entries(parameters);
        // Each parameter of the message must match the subscription, while extra parameters of the
        // subscription are ignored. Both sides are compared as strings, so an id of 20001 matches
        // '20001'.
        if (wanted.every(([name, value]) => String(subscription.parameters[name]) === String(value))) {
          subscription.send(data);
        }
      }
    });
  }
}

/** Speaks the protocol "actioncable-v1-json" at /app/cable. The function that it gives back ends every connection. */
export function openCable(server: Server, sandbox: { world: World }, channels: Record<string, Channel>): () => void {
  const sockets = new WebSocketServer({ noServer: true });
  server.on('upgrade', (request, socket, head) => {
    // Read at each new connection and not once at the start, so a world that was replaced in the
    // sandbox object is used from the next connection on.
    const { world } = sandbox;
    const { pathname, searchParams } = new URL(request.url!, 'http://localhost');
    if (pathname !== '/app/cable' || world.isDown) return void socket.end('HTTP/1.1 503 Service Unavailable\r\n\r\n');
    const user = world.get(CableTokens).userOf(searchParams.get('token'));
    sockets.handleUpgrade(request, socket, head, connection => converse(connection, world, channels, user));
  });
  // terminate cuts the socket at once, without waiting for the closing handshake of the other
  // side.
  return () => sockets.clients.forEach(connection => connection.terminate());
}

function converse(connection: WebSocket, world: World, channels: Record<string, Channel>, user?: User): void {
  const send = (message: object) => connection.send(JSON.stringify(message));
  // The connection is accepted before it is refused, so that the client can read the reason and
  // the instruction not to reconnect.
  if (!user) {
    send({ type: 'disconnect', reason: 'unauthorized', reconnect: false });
    return connection.close();
  }
  const own = new Map<string, Subscription>();
  const { all } = world.get(LiveSubscriptions);
  // Does nothing for an identifier that isn't subscribed, which lets subscribe call it without a
  // check.
  const leave = (identifier: string) => {
    all.delete(own.get(identifier)!);
    own.delete(identifier);
  };
  const answer: Record<string, (identifier: string, data: string) => void> = {
    subscribe: identifier => {
      const { channel, ...parameters } = JSON.parse(identifier) as { channel: string };
      // Subscribing again with the same identifier replaces the old subscription; otherwise each
      // message would arrive twice.
      leave(identifier);
      try {
        channels[channel]?.subscribed?.({ world, user }, parameters);
      } catch (error) {
        // A Refusal is an expected no and stays out of the log. Other errors are logged, and in
        // both cases the client is told of the rejection and nothing is registered.
        if (!(error instanceof Refusal)) console.error(error);
        return send({ identifier, type: 'reject_subscription' });
      }
      const subscription = { user, channel, parameters, send: (message: unknown) => send({ identifier, message }) };
      own.set(identifier, subscription);
      all.add(subscription);
      send({ identifier, type: 'confirm_subscription' });
    },
    unsubscribe: leave,
    message: (identifier, data) => {
      const subscription = own.get(identifier);
      if (!subscription) return;
      channels[subscription.channel]?.received?.({ world, user }, JSON.parse(data), subscription.parameters);
    },
  };

  connection.on('message', text => {
    const { command, identifier, data } = JSON.parse(String(text)) as Record<string, string>;
    answer[command!]?.(identifier!, data!);
  });
  const pings = setInterval(() => send({ type: 'ping', message: Math.floor(Date.now() / 1000) }), pingMs);
  // Without this the timer would go on sending to a closed socket and the shared set would keep
  // its subscriptions. Deleting from a Map while walking its keys is allowed in JavaScript.
  connection.on('close', () => {
    clearInterval(pings);
    for (const identifier of own.keys()) leave(identifier);
  });
  send({ type: 'welcome' });
}
