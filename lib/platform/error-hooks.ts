// Where the script engine and the browser report what nobody caught.

interface RejectionTracker {
  onUnhandled: (id: number, reason: unknown) => void;
  /** Somebody caught it after all. */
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

/** The phone's engine; a browser has `onBrowserRejection`. */
export const trackRejections = (tracker: RejectionTracker): void =>
  hooks.HermesInternal?.enablePromiseRejectionTracker?.({ allRejections: true, ...tracker });

export const onBrowserRejection = (listener: (reason: unknown) => void): void =>
  hooks.addEventListener?.('unhandledrejection', (event) => listener(event.reason ?? event));

/** Puts a handler of uncaught errors before the one that is there, which `handler` gets to go on with. */
export function handleUncaughtErrors(
  handler: (error: unknown, isFatal: boolean, previous?: ErrorHandler) => void,
): void {
  // In a browser the bundler's own guard uses it too, for parts that are simply not loaded yet.
  const isBrowser = typeof document !== 'undefined';
  if (hooks.ErrorUtils && !isBrowser) {
    const previous = hooks.ErrorUtils.getGlobalHandler();
    hooks.ErrorUtils.setGlobalHandler((error, isFatal) => handler(error, Boolean(isFatal), previous));
  } else {
    hooks.addEventListener?.('error', ({ error }) => error && handler(error, false));
  }
}
