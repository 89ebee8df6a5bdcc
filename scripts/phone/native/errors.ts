import { type AnyFunction, defineGlobals, getGlobal, host, type NativeValue } from './lent';

export const wordsOf = (error: NativeValue): string => error?.stack || error?.message || String(error);

let isReporting = false;
/** From now on, errors are reported to the application. */
export const startReporting = (): void => {
  isReporting = true;
};

/**
 * Runs a callback of the native side. As on a phone, an error is reported to the application, and goes no
 * further.
 */
export function guard(where: string, work: AnyFunction): NativeValue {
  try {
    return work();
  } catch (error) {
    host.log('uncaught', `${where}: ${wordsOf(error)}`);
    try {
      if (isReporting) getGlobal('ErrorUtils')?.reportFatalError(error);
    } catch (again) {
      host.log('uncaught', wordsOf(again));
    }
    return undefined;
  }
}

const callable: Record<string, AnyFunction> = {};
/** Sends a native event to the application's listeners. */
export const emit = (event: string, data?: NativeValue): void =>
  guard(event, () => callable.RCTDeviceEventEmitter?.().emit(event, data));

defineGlobals({
  RN$Bridgeless: true,
  RN$registerCallableModule(name: string, get: AnyFunction) {
    callable[name] ??= get;
  },
});
