/*
 * Tests the error reports through a fake backend that records each request, and a fake clock that
 * starts at 0. Every test loads its own copy of the module, so limits and handlers from one test
 * cannot disturb the next. The last test also replaces the global error hooks of the JavaScript
 * engine and calls them by hand.
 */
import { fakeBackend } from '@/scripts/jest/backend';

type Module = typeof import('./client-errors');
let errors: Module;
let backend: ReturnType<typeof fakeBackend>;
const sent = () => backend.calls.map(({ body }) => (body as { message: string }).message);

beforeEach(() => {
  jest.useFakeTimers({ now: 0 });
  // The module has to be loaded anew because it remembers earlier reports, the current screen and
  // its handlers.
  jest.isolateModules(() => {
    errors = require('./client-errors');
  });
  backend = fakeBackend({ 'POST /client-errors': () => ({ status: 401 }) });
});
afterEach(() => jest.useRealTimers());

/**
 * The fixed stack makes two errors with the same message look alike wherever they were created.
 */
const fault = (message: string) => Object.assign(new Error(message), { stack: `${message}\n    at here` });

test('reports an error in a loop once in ten minutes', () => {
  // The report at 0 goes out, those at 1 and 599,999 are held back, and the one at 600,000 goes
  // out again: two in all.
  for (const at of [0, 1, 599_999, 600_000]) {
    jest.setSystemTime(at);
    errors.reportClientError(fault('again'));
  }
  expect(sent()).toHaveLength(2);
});

// Seven errors of each kind are mixed: two of the others and five crashes get through, so neither
// kind uses up the other's share.
test('limits the number of reports, separately for crashes and other errors', () => {
  for (let i = 0; i < 7; i++) {
    errors.reportClientError(fault(`other ${i}`), 'game-ludo');
    errors.reportClientError(fault(`crash ${i}`), 'boundary:Room');
  }
  expect(sent().filter((message) => message.includes('other'))).toHaveLength(2);
  expect(sent().filter((message) => message.includes('crash'))).toHaveLength(5);
  // An error that was left out can still be reported later.
  jest.setSystemTime(600_000);
  errors.reportClientError(fault('other 6'));
  expect(sent().at(-1)).toContain('other 6');
});

test('a report says what happened and where', () => {
  errors.reportClientError({ reason: 'odd' }, 'root-layout');
  // The first report came before any screen was set and falls back to its source. The empty name
  // that follows does not replace '/wallet'.
  errors.setCurrentScreen('/wallet');
  errors.setCurrentScreen('');
  errors.reportClientError('plain', 'fatal');
  expect(backend.calls.map(({ body }) => body)).toMatchObject([
    { message: '[root-layout] Error: {"reason":"odd"}', screen: 'root-layout' },
    { message: '[fatal] Error: plain', screen: '/wallet' },
  ]);
});

test('ends the application only for errors about money or the session, and ignores rejections caught late', () => {
  jest.spyOn(console, 'error').mockImplementation(() => {});
  jest.spyOn(console, 'warn').mockImplementation(() => {});
  const previousHandler = jest.fn();
  // The module finds `previousHandler` installed and puts its own handler in its place; `handle`
  // then stands for whichever is installed last.
  let handle: (error: unknown, isFatal?: boolean) => void = previousHandler;
  const hooks = globalThis as unknown as Record<string, unknown>;
  const { ErrorUtils, HermesInternal } = hooks;
  let tracker!: { onUnhandled(id: number, reason: unknown): void; onHandled(id: number): void };
  hooks.ErrorUtils = {
    getGlobalHandler: () => handle,
    setGlobalHandler: (next: typeof handle) => {
      handle = next;
    },
  };
  hooks.HermesInternal = {
    enablePromiseRejectionTracker: (given: typeof tracker) => {
      tracker = given;
    },
  };
  errors.initGlobalErrorHandlers();
  // The second call must change nothing, or errors could be reported twice.
  errors.initGlobalErrorHandlers();

  handle(fault('Wallet is out of step'), true);
  handle(fault('undefined is not a function'), true);
  // Both errors arrive as fatal, but the second is passed on as not fatal, so the application can
  // go on.
  expect(previousHandler.mock.calls.map(([, isFatal]) => isFatal)).toEqual([true, false]);

  tracker.onUnhandled(1, fault('caught late'));
  tracker.onUnhandled(2, fault('never caught'));
  jest.advanceTimersByTime(1_000);
  // Rejection 1 is caught after one second, before it is reported. Rejection 2 stays uncaught and
  // has been reported by the end of the next second.
  tracker.onHandled(1);
  jest.advanceTimersByTime(1_000);
  expect(sent()).toEqual([
    '[fatal] Error: Wallet is out of step',
    '[non-fatal] Error: undefined is not a function',
    '[unhandledrejection] Error: never caught',
  ]);
  // The real hooks are put back, since the global object is shared by the tests here.
  Object.assign(hooks, { ErrorUtils, HermesInternal });
  jest.restoreAllMocks();
});
