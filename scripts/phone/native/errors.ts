import { type Crossing, found, host, lend, type Work } from './lent';

export const wordsOf = (error: Crossing): string => error?.stack || error?.message || String(error);

let isRunning = false;
/** From here on the application hears of errors. */
export const run = (): void => {
  isRunning = true;
};

/** Runs what the native side calls; an error ends there, told to the application first, as on a phone. */
export function guard(where: string, work: Work): Crossing {
  try {
    return work();
  } catch (error) {
    host.log('uncaught', `${where}: ${wordsOf(error)}`);
    try {
      if (isRunning) found('ErrorUtils')?.reportFatalError(error);
    } catch (again) {
      host.log('uncaught', wordsOf(again));
    }
    return undefined;
  }
}

const callable: Record<string, Work> = {};
/** An event of the native side for the application's listeners. */
export const emit = (event: string, data?: Crossing): void =>
  guard(event, () => callable.RCTDeviceEventEmitter?.().emit(event, data));

lend({
  RN$Bridgeless: true,
  RN$registerCallableModule(name: string, get: Work) {
    callable[name] ??= get;
  },
});
