/*
 * Drives the controller with a fake WebSocket, fake timers and simulated app and network events,
 * so that a minute of heartbeats or pauses takes no real time. A test calls `start`, plays the
 * server on the newest socket with `accept`, `receive` and `end`, lets time go by with `pass`,
 * then compares the number of sockets, their close reasons or the status. Sockets, listeners and
 * controllers are shared at module level. The hooks therefore dispose of the controllers first,
 * and then expect that no timer and no listener is left.
 */
import { SocketReconnectorController, type SocketReconnectorOptions } from './reconnector';
import { takeAbandoned } from './web-socket';

// Replaces the events about the application's state and the network. `report` simulates one.
const mockListeners = { app: new Set<(value: never) => void>(), network: new Set<(value: never) => void>() };
const mockListen = (name: 'app' | 'network') => (listener: (value: never) => void) => {
  mockListeners[name].add(listener);
  // The controller calls this remover in `dispose`; the check after each test relies on it.
  return () => void mockListeners[name].delete(listener);
};
// Jest hoists this call above the constants, so the factory may only use names that begin with
// `mock`, and must not read `mockListen` before a listener is added.
jest.mock('../platform/app-state', () => ({ onAppStateChange: (l: never) => mockListen('app')(l) }));
jest.mock('../platform/network', () => ({
  // The starting network is unmetered, so a first report with `isUnmetered: false` already counts
  // as a change.
  getNetworkStatus: async () => ({ isConnected: true, isUnmetered: true }),
  onNetworkChange: (l: never) => mockListen('network')(l),
}));
const report = (name: 'app' | 'network', value: unknown) => {
  // Loops over a copy, so that a listener added or removed during the report doesn't affect this
  // round.
  for (const listener of [...mockListeners[name]]) listener(value as never);
};
/**
 * Null means "not known yet", and the controller refuses to reconnect only on false.
 */
const online = { isConnected: true, isInternetReachable: null };

class FakeSocket {
  /**
   * The controller compares `readyState` with the constants of the global WebSocket, so the fake
   * class needs them too.
   */
  static readonly CONNECTING = 0;
  static readonly OPEN = 1;
  static readonly CLOSING = 2;
  static readonly CLOSED = 3;
  static all: FakeSocket[] = [];
  readyState = FakeSocket.CONNECTING;
  sent: string[] = [];
  closedWith: unknown[] | null = null;
  onopen: (() => void) | null = null;
  onmessage: ((event: { data: string }) => void) | null = null;
  onclose: ((event: { code?: number }) => void) | null = null;

  constructor(readonly url: string) {
    FakeSocket.all.push(this);
  }
  send(text: string) {
    this.sent.push(text);
  }
  /** Sends no close event, like a half-open connection. */
  close(...reason: unknown[]) {
    this.closedWith = reason;
    this.readyState = FakeSocket.CLOSING;
  }
  accept() {
    this.readyState = FakeSocket.OPEN;
    this.onopen?.();
    return this;
  }
  receive(data: string) {
    this.onmessage?.({ data });
  }
  /**
   * Plays a close by the server or the line. The controller reads a missing code as 1000, which
   * stops reconnecting.
   */
  end(code?: number) {
    this.readyState = FakeSocket.CLOSED;
    this.onclose?.({ code });
  }
}

const newest = () => FakeSocket.all.at(-1)!;
const count = () => FakeSocket.all.length;
/**
 * The async variant also lets promises settle, so `pass(0)` is enough for an address or a renewed
 * token to arrive.
 */
const pass = (ms: number) => jest.advanceTimersByTimeAsync(ms);

const controllers: SocketReconnectorController[] = [];
async function start(options: Partial<SocketReconnectorOptions> = {}) {
  const controller = new SocketReconnectorController({ url: 'ws://backend', ...options });
  controllers.push(controller);
  // Lets the first network status arrive before the test reports a change.
  await pass(0);
  return controller;
}

beforeEach(() => {
  // The clock must not start at 0, because the controller takes an `openedAt` of 0 to mean that no
  // socket has opened.
  jest.useFakeTimers({ now: 1_000_000 });
  // Makes every random pause as long as possible.
  jest.spyOn(Math, 'random').mockReturnValue(0.99999);
  FakeSocket.all = [];
  globalThis.WebSocket = FakeSocket as unknown as typeof WebSocket;
});
afterEach(() => {
  for (const controller of controllers.splice(0)) controller.dispose();
  takeAbandoned(0);
  // Has to run before the real timers return. It fails if `dispose` leaves a watchdog, heartbeat
  // or reconnect timer behind.
  expect(jest.getTimerCount()).toBe(0);
  expect(mockListeners.app.size + mockListeners.network.size).toBe(0);
  jest.restoreAllMocks();
  jest.useRealTimers();
});

test('replaces a silent socket, and keeps one that answers heartbeats', async () => {
  const onClose = jest.fn();
  const onMessage = jest.fn();
  const controller = await start({ onClose, onMessage });
  const first = newest().accept();
  for (let beat = 0; beat < 4; beat++) {
    await pass(15_000);
    first.receive('{"type":"PONG"}');
  }
  expect(first.sent).toEqual(Array(4).fill('{"type":"PING"}'));
  expect(onMessage).not.toHaveBeenCalled();

  // Heartbeats go out after 15 and 30 seconds of silence, since 30 is not yet over the limit. The
  // third beat finds 45 seconds and gives up, so 4 + 2 were sent.
  await pass(45_000);
  expect(first.sent).toHaveLength(6);
  expect(onClose.mock.calls).toEqual([[1006, 'No heartbeat']]);
  expect(controller.status).toBe('reconnecting');
  await pass(300);
  newest().accept();
  expect([count(), controller.status]).toEqual([2, 'open']);
  // The old socket closes late, with a stop code that must be ignored.
  first.end(1000);
  // One more heartbeat shows that the late close event didn't stop the new socket's timer.
  await pass(15_000);
  expect([controller.status, newest().sent.length]).toEqual(['open', 1]);
});

test('replaces a socket that is silent after a change from Wi-Fi to mobile data', async () => {
  await start();
  const tell = (isUnmetered: boolean) => report('network', { ...online, isUnmetered });
  const first = newest().accept();
  tell(true);
  tell(true);
  expect(first.sent).toEqual([]);
  await pass(1_000);
  // Android reports a new network before it knows whether the internet can be reached through it.
  report('network', { ...online, isUnmetered: false, isInternetReachable: false });
  tell(false);
  expect(first.sent).toHaveLength(1);
  await pass(1_000);
  first.receive('{"type":"PONG"}');
  // The check 6 seconds after the change finds the answer and restarts the normal heartbeat, whose
  // first beat comes 15 seconds later, at 21 seconds in all.
  await pass(20_000);
  expect([count(), first.sent.length]).toEqual([1, 2]);
  tell(true);
  // 6,000 ms for the check, then a first pause of 299 ms.
  await pass(6_300);
  expect(count()).toBe(2);
});

test('replaces a silent socket if the first report is the change to mobile data', async () => {
  await start();
  newest().accept();
  // The check needs the last traffic to be strictly older than its question. Without this second,
  // both would have the same time and the silent socket would be kept.
  await pass(1_000);
  report('network', { ...online, isUnmetered: false });
  await pass(6_300);
  expect(count()).toBe(2);
});

test('starts a new attempt if the handshake gets no answer', async () => {
  await start();
  // The handshake is given up after 12 seconds, and the next socket follows 299 ms later.
  await pass(15_000);
  expect(count()).toBe(2);
  newest().accept();
  // Goes past the second socket's handshake limit but not to its first heartbeat, so it shows that
  // opening has replaced the handshake timer.
  await pass(14_000);
  expect([count(), newest().closedWith]).toEqual([2, null]);
});

test('lets a slow handshake finish, however often the user presses "Retry"', async () => {
  const controller = await start();
  for (let press = 0; press < 3; press += 1) {
    await pass(2_000);
    controller.retry();
  }
  expect([count(), newest().closedWith]).toEqual([1, null]);
  await pass(2_000);
  // Now the handshake is 8 seconds old, which is no longer below `PATIENCE_MS`, so this press
  // replaces the socket.
  controller.retry();
  await pass(0);
  expect(count()).toBe(2);
});

// Android does nothing when a socket is closed before it has opened.
test('closes a socket that opens after its room was left, and returns to the next room if the server prefers it', async () => {
  const onClose = jest.fn();
  (await start()).dispose();
  const late = newest();
  await start({ onClose });
  const next = newest().accept();
  // Forgets any earlier close, so that the expectation below can only be met by one made on
  // opening.
  late.closedWith = null;
  late.accept();
  expect(late.closedWith).toEqual([1000, 'Left room']);

  // The abandoned socket explains this 4409, so the controller treats it as 1006 and reconnects.
  // The second 4409 has no such excuse and stops it.
  next.end(4409);
  await pass(1_000);
  expect(count()).toBe(3);
  newest().accept().end(4409);
  await pass(60_000);
  expect(count()).toBe(3);
  expect(onClose.mock.calls.map(([code]) => code)).toEqual([1006, 4409]);
});

test('sends another heartbeat after the phone has slept, before it replaces a silent socket', async () => {
  await start();
  const { sent } = newest().accept();
  // Moves the clock but fires no timers, as if the phone had slept for five minutes.
  jest.setSystemTime(Date.now() + 300_000);
  await pass(15_000);
  expect([sent.length, newest().closedWith]).toEqual([1, null]);
  // The next beat comes on time and the socket is still silent, so it is given up; 299 ms later
  // there is a new one.
  await pass(15_300);
  expect(count()).toBe(2);
});

test('doubles the pauses between attempts up to five seconds, until a socket opens', async () => {
  const controller = await start();
  newest().accept();
  // 300 doubles up to 4,800; the next value, 9,600, is capped at 5,000.
  for (const limit of [300, 600, 1200, 2400, 4800, 5000, 5000]) {
    newest().end(1006);
    const before = count();
    // With the fixed random number, a pause is 1 ms shorter than its limit: 299 for 300. Nothing
    // may happen at 298, but at 300 the socket must be there.
    await pass(limit - 2);
    expect([count(), controller.status]).toEqual([before, 'reconnecting']);
    expect(controller.send('lost')).toBe(false);
    await pass(2);
    expect(count()).toBe(before + 1);
  }
  newest().accept().end(1011);
  const before = count();
  await pass(300);
  expect(count()).toBe(before + 1);
});

test('waits longer and longer for a server that accepts every socket and drops it', async () => {
  await start();
  for (let second = 0; second < 60; second++) {
    if (newest().readyState === FakeSocket.CONNECTING) newest().accept().end(1011);
    await pass(1_000);
  }
  // Opening resets `attempt`, so without the count of drops every pause would be 299 ms and there
  // would be about sixty sockets.
  expect(count()).toBeLessThan(20);
  // After a connection that has lasted, the pauses are short again.
  while (newest().readyState !== FakeSocket.CONNECTING) await pass(100);
  newest().accept();
  // Longer than `STEADY_MS`, so the next close sets the count of drops back to 0.
  await pass(11_000);
  const before = count();
  newest().end(1011);
  await pass(300);
  expect(count()).toBe(before + 1);
});

test.each([4403, 4404, 4409, 1000, undefined])(
  'does not reconnect after close code %s until the user or the network is back',
  async (code) => {
    const controller = await start();
    newest().accept().end(code);
    // The watchdog runs several times here and finds a closed socket; only `isHalted` keeps it
    // from connecting.
    await pass(60_000);
    expect([count(), controller.status]).toEqual([1, 'closed']);

    report('app', 'background');
    report('network', { isConnected: true, isInternetReachable: false });
    await pass(0);
    expect(count()).toBe(1);
    report('app', 'active');
    await pass(0);
    newest().accept().end(code);
    report('network', online);
    await pass(0);
    expect(count()).toBe(3);
  },
);

test('closes the socket as soon as the network is lost, so that it takes no more messages', async () => {
  const controller = await start();
  newest().accept();
  report('network', { isConnected: false, isInternetReachable: false });
  expect([controller.send('lost'), controller.status]).toEqual([false, 'reconnecting']);
  report('network', online);
  // No time passes, so the new socket comes from the report and not from the pending pause.
  await pass(0);
  newest().accept();
  expect([count(), controller.send('kept')]).toEqual([2, true]);
});

describe('an expired token', () => {
  test('is renewed once, and the socket reconnects at once', async () => {
    const onTokenExpired = jest.fn(async () => true);
    const controller = await start({ onTokenExpired });
    newest().accept().receive('{"type":"HELLO"}');
    newest().end(4401);
    await pass(0);
    newest().accept();
    expect([count(), controller.status, onTokenExpired.mock.calls.length]).toEqual([2, 'open', 1]);
  });

  test('is not renewed over and over for a server that refuses every token', async () => {
    const onTokenExpired = jest.fn(async () => true);
    await start({ onTokenExpired });
    for (let tenth = 0; tenth < 600; tenth++) {
      // The first refusal renews the token, and the next renewal waits until ten more have passed.
      // Meanwhile the pauses grow from 600 ms to 5 seconds, although each socket opens first.
      if (newest().readyState === FakeSocket.CONNECTING) newest().accept().end(4401);
      await pass(100);
    }
    // A minute of refusals.
    expect(onTokenExpired.mock.calls.length).toBeLessThanOrEqual(3);
    expect(count()).toBeLessThan(25);
  });

  test('that could not be renewed is tried again after a pause', async () => {
    const onTokenExpired = jest.fn().mockRejectedValueOnce(new Error('No network')).mockResolvedValue(true);
    await start({ onTokenExpired });
    newest().accept().end(4401);
    await pass(0);
    expect(count()).toBe(1);
    await pass(300);
    // A failed renewal doesn't raise `refusalsBeforeRefresh`, so this second refusal may ask for a
    // token at once.
    newest().accept().end(4401);
    await pass(0);
    expect([count(), onTokenExpired.mock.calls.length]).toEqual([3, 2]);
  });
});

test('checks a quiet socket on return to the foreground, and replaces a dead one', async () => {
  await start({ heartbeatIntervalMs: 60_000 });
  const first = newest().accept();
  report('app', 'active');
  expect(first.sent).toEqual([]);
  await pass(59_000);
  first.receive('{}');
  // The regular heartbeat is still a second away, since its timer doesn't follow this jump. The
  // PING below can only come from the return to the foreground.
  jest.setSystemTime(Date.now() + 61_000);
  report('app', 'active');
  expect(first.sent).toEqual(['{"type":"PING"}']);

  first.end(1006);
  report('app', 'active');
  await pass(0);
  expect(count()).toBe(2);
});

test('opens a socket only for the newest of overlapping attempts', async () => {
  const answers: ((url: string) => void)[] = [];
  const controller = await start({ url: () => new Promise((resolve) => answers.push(resolve)) });
  void controller.connect();
  // The second attempt gets its address first. The first one then finds that `connectSeq` has
  // moved on, and drops its own.
  answers[1]!('ws://new');
  await pass(0);
  answers[0]!('ws://old');
  await pass(0);
  expect(FakeSocket.all.map(({ url }) => url)).toEqual(['ws://new']);
});

test('tries again if there is no address, or if getting it fails', async () => {
  const url = jest.fn().mockResolvedValueOnce('').mockRejectedValueOnce(new Error('Offline'));
  url.mockResolvedValue('ws://backend');
  const controller = await start({ url });
  expect(controller.status).toBe('closed');
  // An empty address starts no reconnect timer, so the watchdog has to try again after 10 seconds.
  // That attempt fails and starts a normal pause.
  await pass(10_000);
  expect(controller.status).toBe('reconnecting');
  await pass(300);
  expect(count()).toBe(1);
});

test('a second connection to the same target closes the first', async () => {
  await start({ targetKey: 'room:1' });
  const first = newest().accept();
  await start({ targetKey: 'room:2' });
  expect(first.closedWith).toBeNull();
  await start({ targetKey: 'room:1' });
  expect(first.closedWith).toEqual([1000, 'Superseded']);
});

test('closes when it is disabled, and connects at once when it is enabled', async () => {
  const controller = await start();
  newest().accept();
  controller.updateOptions({ enabled: false });
  expect([newest().closedWith, controller.status]).toEqual([[1000, 'Disabled'], 'closed']);
  // The watchdog keeps running while the controller is disabled, but must not connect.
  await pass(60_000);
  expect(count()).toBe(1);
  controller.updateOptions({ enabled: true });
  await pass(0);
  expect(count()).toBe(2);
});

test('stays open when `onMessage` throws, and passes on invalid JSON as text', async () => {
  const log = jest.spyOn(console, 'error').mockImplementation(() => {});
  const heard: unknown[] = [];
  const controller = await start({
    onMessage: (message) => {
      heard.push(message);
      throw new Error('Faulty');
    },
  });
  newest().accept().receive('{"type":"A"}');
  newest().receive('not json');
  expect(heard).toEqual([{ type: 'A' }, 'not json']);
  // One logged error for each throw.
  expect([log.mock.calls.length, controller.status]).toEqual([2, 'open']);
});
