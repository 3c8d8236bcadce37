/*
 * Runs the real Action Cable client on sockets made by hand and on fake time, first through
 * `ActionCableService` alone and then through `LiveChannels`. A sign-in fetches a token, the first
 * subscription opens a socket, and the test then speaks for the back end: it opens that socket,
 * confirms subscriptions and sends messages. `signedIn` and `FakeSocket.all` are shared by all
 * tests, so they are set back before each one.
 */
import { TestBed } from '@angular/core/testing';
import { adapters } from '@rails/actioncable';
import { BehaviorSubject, defer, type Observable, of, throwError } from 'rxjs';
import { ApiService } from '../api';
import { DeviceAppService } from '../device/device-app.service';
import { AuthService } from '../session';
import { ActionCableService } from './action-cable.service';
import { LiveChannels } from './live-channels';

/**
 * Takes the place of the browser's socket and keeps what the client sends. It is an `EventTarget`
 * because the service adds its own `open` listener at sign-out, beside the client's `onopen`.
 */
class FakeSocket extends EventTarget {
  /**
   * The client finds out the state of a socket by comparing its `readyState` with these constants
   * of the class. Without them it would never take a socket for open.
   */
  static readonly CONNECTING = 0;
  static readonly OPEN = 1;
  static readonly CLOSED = 3;
  static all: FakeSocket[] = [];

  readyState = FakeSocket.CONNECTING;
  /**
   * The client closes a connection whose protocol it does not know.
   */
  readonly protocol = 'actioncable-v1-json';
  readonly sent: { command: string; identifier: string }[] = [];
  onopen?: () => void;
  onclose?: () => void;
  onmessage?: (event: { data: string }) => void;

  constructor(readonly url: string) {
    super();
    FakeSocket.all.push(this);
  }

  open(): void {
    this.readyState = FakeSocket.OPEN;
    this.onopen?.();
    this.dispatchEvent(new Event('open'));
    // A listener of the `open` event may have closed the socket by now. Otherwise the welcome
    // makes the client send its waiting subscriptions.
    if (this.readyState === FakeSocket.OPEN) this.say({ type: 'welcome' });
  }

  say(message: object): void {
    this.onmessage?.({ data: JSON.stringify(message) });
  }

  send(text: string): void {
    this.sent.push(JSON.parse(text));
  }

  close(): void {
    this.readyState = FakeSocket.CLOSED;
    this.onclose?.();
  }
}

describe('ActionCableService', () => {
  const signedIn = new BehaviorSubject(false);
  let tokens = 0;
  let answer: () => Observable<unknown>;
  let cable: ActionCableService;
  let heard: unknown[];
  /** Somebody listens to a channel, with or without parameters. */
  const listen = (channel: string, parameters?: object) =>
    cable.subscribeToChannel(
      channel,
      { ...parameters },
      {
        received: message => heard.push(message),
        joined: () => heard.push('joined'),
      },
    );

  beforeEach(() => {
    vi.useFakeTimers();
    adapters.WebSocket = FakeSocket as unknown as typeof WebSocket;
    FakeSocket.all = [];
    heard = [];
    tokens = 0;
    // `get$` looks this up at each call, so a test can change the back end's answer midway.
    answer = () => of({ token: `token-${++tokens}` });
    signedIn.next(false);
    TestBed.configureTestingModule({
      providers: [
        { provide: AuthService, useValue: { userAuthStatusSubject: signedIn } },
        { provide: ApiService, useValue: { get$: () => defer(answer) } },
        { provide: DeviceAppService, useValue: { getInfo: async () => ({ model: 'Phone' }) } },
      ],
    });
    cable = TestBed.inject(ActionCableService);
  });

  afterEach(() => {
    // Ends the session while the fake timers still run, so that no waiting or repeated attempt of
    // this test goes on.
    signedIn.next(false);
    vi.useRealTimers();
  });

  it('puts everybody who asks at sign-in onto one connection', async () => {
    signedIn.next(true);
    // Both ask while the token is on its way, so both wait the full 5000 ms before they look
    // again. The first to subscribe then opens the socket, and the second finds it active.
    const asked = [listen('AccountChannel'), listen('JobBidsChannel', { id: 42 })];
    await vi.advanceTimersByTimeAsync(4999);
    expect(FakeSocket.all).toEqual([]);
    await vi.advanceTimersByTimeAsync(1);
    const [socket] = FakeSocket.all;
    expect(socket.url).toMatch(/^ws:.*\/app\/cable\?token=token-1$/);
    socket.open();
    await Promise.all(asked);

    expect(FakeSocket.all.length).toBe(1);
    // The client matches messages to subscriptions by this exact text, so the order of the keys
    // counts.
    const identifier = '{"channel":"JobBidsChannel","id":42,"room":"","mobile_info":{"model":"Phone"}}';
    expect(socket.sent).toContainEqual({ command: 'subscribe', identifier });
    socket.say({ identifier, message: { bids: 3 } });
    expect(heard).toEqual([{ bids: 3 }]);
  });

  it('ends everything of a session at sign-out, opened or not', async () => {
    signedIn.next(true);
    // The expectation is attached before the sign-out, so the rejection has a handler when it
    // comes.
    const waiting = expect(listen('AccountChannel')).rejects.toThrow();
    await vi.advanceTimersByTimeAsync(100);
    signedIn.next(false);
    await waiting;

    signedIn.next(true);
    // Time for the token to arrive. Asked any sooner, `listen` would wait for 5000 ms.
    await vi.advanceTimersByTimeAsync(100);
    await listen('JobBidsChannel');
    const [socket] = FakeSocket.all;
    // The socket is still connecting, and the client closes only an open one. The service's own
    // listener closes it as soon as it opens.
    signedIn.next(false);
    socket.open();
    expect(socket.readyState).toBe(FakeSocket.CLOSED);

    answer = () => throwError(() => new Error('offline'));
    vi.spyOn(console, 'error').mockReturnValue();
    signedIn.next(true);
    await vi.advanceTimersByTimeAsync(100);
    await expect(listen('JobBidsChannel')).rejects.toThrow('no live connection');
    expect(FakeSocket.all.length).toBe(1);
    expect(console.error).toHaveBeenCalledWith('action cable connection error', 'offline');
  });

  it('comes back with a new token when the back end refuses the old one, and tells the subscriber', async () => {
    signedIn.next(true);
    await vi.advanceTimersByTimeAsync(100);
    await listen('JobBidsChannel');
    const [first] = FakeSocket.all;
    const letIn = (socket: FakeSocket) => {
      socket.open();
      socket.say({ type: 'confirm_subscription', identifier: socket.sent[0].identifier });
    };
    letIn(first);
    // With `reconnect: false` the client gives up by itself, and the service takes over with a try
    // every 5000 ms. The first one fails for want of a token, the second gets the new one.
    first.say({ type: 'disconnect', reason: 'unauthorized', reconnect: false });
    answer = () => throwError(() => new Error('offline'));
    vi.spyOn(console, 'error').mockReturnValue();
    await vi.advanceTimersByTimeAsync(5000);
    answer = () => of({ token: 'new' });
    await vi.advanceTimersByTimeAsync(5000);

    const [, second] = FakeSocket.all;
    expect(second.url).toContain('token=new');
    letIn(second);
    // The client has kept its subscription and sends it again on the new socket; nobody had to
    // call `listen` a second time.
    expect(second.sent).toEqual([expect.objectContaining({ command: 'subscribe' })]);
    expect(heard).toEqual(['joined', 'joined']);
    // Once the connection is active, the tries have to stop.
    await vi.advanceTimersByTimeAsync(5000);
    expect(FakeSocket.all.length).toBe(2);
  });

  describe('gives each page its own messages', () => {
    const page = (parameters?: object) => {
      const own: unknown[] = [];
      const joined = ({ isAgain }: { isAgain: boolean }) => own.push(isAgain ? 'joined again' : 'joined');
      const subscription = TestBed.inject(LiveChannels)
        .messages('JobBidsChannel', { ...parameters }, joined)
        .subscribe({ next: message => own.push(message), complete: () => own.push('end') });
      return { own, leave: () => subscription.unsubscribe() };
    };
    const connect = async () => {
      signedIn.next(true);
      await vi.advanceTimersByTimeAsync(100);
    };
    const commands = (socket: FakeSocket) => socket.sent.map(({ command }) => command);
    const letIn = (socket: FakeSocket) => {
      for (const { identifier } of [...socket.sent]) socket.say({ type: 'confirm_subscription', identifier });
    };

    it('by parameters, over one subscription for all who want the same', async () => {
      await connect();
      const first = page({ id: 1 });
      await vi.advanceTimersByTimeAsync(100);
      const [socket] = FakeSocket.all;
      socket.open();
      const other = page({ id: 2 });
      await vi.advanceTimersByTimeAsync(100);
      letIn(socket);
      // The subscription for id 1 stands already: no third command goes out, and this page is told
      // `joined` at once, not as a return.
      const second = page({ id: 1 });
      await vi.advanceTimersByTimeAsync(100);
      expect(commands(socket)).toEqual(['subscribe', 'subscribe']);

      socket.say({ identifier: socket.sent[0].identifier, message: 'bid' });
      first.leave();
      socket.say({ identifier: socket.sent[0].identifier, message: 'next bid' });
      expect([first.own, second.own, other.own]).toEqual([
        ['joined', 'bid'],
        ['joined', 'bid', 'next bid'],
        ['joined'],
      ]);
      // Only the last listener's leaving ends the subscription. The command follows a promise, so
      // it needs a moment.
      second.leave();
      await vi.advanceTimersByTimeAsync(100);
      expect(commands(socket)).toEqual(['subscribe', 'subscribe', 'unsubscribe']);
    });

    it('also after a start without a network and after a break, until the session ends', async () => {
      vi.spyOn(console, 'error').mockReturnValue();
      answer = () => throwError(() => new Error('offline'));
      await connect();
      const { own } = page();
      await vi.advanceTimersByTimeAsync(100);
      answer = () => of({ token: 'new' });
      // The failed stream tries again after 30 seconds, this time with a token to be had.
      await vi.advanceTimersByTimeAsync(30_000);
      const [socket] = FakeSocket.all;
      socket.open();
      letIn(socket);
      // A second confirmation is what the client hears after a break, so the page learns that it
      // has joined again.
      letIn(socket);
      expect(own).toEqual(['joined', 'joined again']);
      signedIn.next(false);
      expect(own).toEqual(['joined', 'joined again', 'end']);

      // The end of the session has also forgotten that the channel stood. The new page therefore
      // reads `joined`, and the old one stays at its three entries.
      await connect();
      const next = page();
      await vi.advanceTimersByTimeAsync(100);
      FakeSocket.all[1].open();
      letIn(FakeSocket.all[1]);
      expect([own.length, next.own]).toEqual([3, ['joined']]);
    });
  });
});
