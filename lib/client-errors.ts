// Reports crashes and errors to the backend, but only a few: an error in a loop must not flood it.
import { apiFetch } from './api/client';
import { APP_VERSION_LABEL } from './app-version';
import { handleUncaughtErrors, onBrowserRejection, trackRejections } from './platform/error-hooks';

const WINDOW_MS = 600_000;
const CRITICAL_LIMIT = 5;
const OTHER_LIMIT = 2;
/** Rejections are reported after this time, because they may still be caught a moment later. */
const REJECTION_GRACE_MS = 2_000;

const TAG = '[GlobalErrorHandler]';

const reportedAt = new Map<string, number>();
let criticalTimes: number[] = [];
let otherTimes: number[] = [];
let isReporting = false;
let currentScreen = 'unknown';

/** Sets the name of the screen that reports contain. */
export function setCurrentScreen(name: string): void {
  if (name) currentScreen = name;
}

export const getCurrentScreen = (): string => currentScreen;

/** Sends a report in the background. Never throws. */
export function reportClientError(
  error: unknown,
  source = 'generic',
  componentStack = '',
  screen?: string,
): void {
  // A report that fails must not report itself.
  if (isReporting) return;
  isReporting = true;
  try {
    const fault = asError(error);
    if (!mayReport(fault, source)) return;
    const body = {
      message: `[${source}] ${fault.name || 'Error'}: ${fault.message ?? ''}`,
      componentStack: componentStack ?? '',
      stack: fault.stack ?? '',
      screen: screen || (currentScreen === 'unknown' ? source : currentScreen),
      appVersion: APP_VERSION_LABEL,
    };
    apiFetch('/client-errors', { method: 'POST', body, key: false, noAuthSideEffects: true }).catch(() => {});
  } catch {
    // A report that cannot be made is left out.
  } finally {
    isReporting = false;
  }
}

function asError(value: unknown): Error {
  if (value instanceof Error) return value;
  return new Error(typeof value === 'string' ? value : JSON.stringify(value));
}

/** Allows one report per error, and a few in total, within ten minutes. Counts those that it allows. */
function mayReport({ name, message, stack }: Error, source: string): boolean {
  const now = Date.now();
  const isRecent = (time: number) => now - time < WINDOW_MS;
  for (const [key, time] of reportedAt) if (!isRecent(time)) reportedAt.delete(key);
  criticalTimes = criticalTimes.filter(isRecent);
  otherTimes = otherTimes.filter(isRecent);

  const place = stack?.split('\n').find((line) => line.trim().startsWith('at ')) ?? '';
  const key = `${message || name || 'UnknownError'}|${place}`;
  const isCritical = source.includes('boundary') || source === 'fatal' || source === 'room-screen';
  const times = isCritical ? criticalTimes : otherTimes;
  if (reportedAt.has(key) || times.length >= (isCritical ? CRITICAL_LIMIT : OTHER_LIMIT)) return false;
  reportedAt.set(key, now);
  times.push(now);
  return true;
}

let isInstalled = false;

/** Reports uncaught errors. Fatal ones only end the application if they are about money or the session. */
export function initGlobalErrorHandlers(): void {
  if (isInstalled) return;
  isInstalled = true;
  for (const install of [watchRejections, watchBrowserRejections, watchErrors]) {
    try {
      install();
    } catch (error) {
      console.warn(`${TAG} Could not be installed:`, error);
    }
  }
}

function watchRejections(): void {
  const pending = new Map<number, ReturnType<typeof setTimeout>>();
  trackRejections({
    onUnhandled: (id, reason) => {
      const report = () => {
        pending.delete(id);
        console.warn(`${TAG} Unhandled promise rejection:`, reason);
        reportClientError(reason, 'unhandledrejection');
      };
      pending.set(id, setTimeout(report, REJECTION_GRACE_MS));
    },
    onHandled: (id) => {
      clearTimeout(pending.get(id));
      pending.delete(id);
    },
  });
}

function watchBrowserRejections(): void {
  onBrowserRejection((reason) => {
    console.warn(`${TAG} Web unhandled promise rejection:`, reason);
    reportClientError(reason, 'unhandledrejection');
  });
}

const SENSITIVE = /wallet|auth|payment|unauthorized|forbidden|financial/i;

function watchErrors(): void {
  handleUncaughtErrors((error, wasFatal, previous) => {
    const text = String((error as Error | undefined)?.message || error);
    const isFatal = wasFatal && SENSITIVE.test(text);
    console.error(`${TAG} fatal: ${isFatal}, reported as fatal: ${wasFatal}`, error);
    reportClientError(error, isFatal ? 'fatal' : 'non-fatal');
    previous?.(error, isFatal);
  });
}
