// Uncaught errors and rejections, as reported by the JavaScript engine or the browser.

interface RejectionTracker {
  onUnhandled: (id: number, reason: unknown) => void;
  /** The rejection was handled later. */
  onHandled: (id: number) => void;
}

type ErrorHandler = (error: unknown, isFatal?: boolean) => void;

interface Hooks {
  HermesInternal?: {
    enablePromiseRejectionTracker?: (options: RejectionTracker & { allRejections: boolean }) => void;
  };
  ErrorUtils?: {
    getGlobalHandler: () => ErrorHandler | undefined;
    setGlobalHandler: (handler: ErrorHandler) => void;
  };
  addEventListener?: (type: string, listener: (event: { reason?: unknown; error?: unknown }) => void) => void;
}

const hooks = globalThis as unknown as Hooks;

/** For phones. Browsers use `onBrowserRejection`. */
export const trackRejections = (tracker: RejectionTracker): void =>
  hooks.HermesInternal?.enablePromiseRejectionTracker?.({ allRejections: true, ...tracker });

export const onBrowserRejection = (listener: (reason: unknown) => void): void =>
  hooks.addEventListener?.('unhandledrejection', (event) => listener(event.reason ?? event));

/** Passes uncaught errors to `handler`. On a phone this replaces the existing handler: call it as `previous`. */
export function handleUncaughtErrors(
  handler: (error: unknown, isFatal: boolean, previous?: ErrorHandler) => void,
): void {
  // In a browser the bundler uses `ErrorUtils`, too, for code that simply isn't loaded yet.
  const isBrowser = typeof document !== 'undefined';
  if (hooks.ErrorUtils && !isBrowser) {
    const previous = hooks.ErrorUtils.getGlobalHandler();
    hooks.ErrorUtils.setGlobalHandler((error, isFatal) => handler(error, Boolean(isFatal), previous));
  } else {
    hooks.addEventListener?.('error', ({ error }) => error && handler(error, false));
  }
}
