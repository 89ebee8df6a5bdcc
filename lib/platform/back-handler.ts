import { BackHandler } from 'react-native';

/**
 * Calls `listener` when the phone's back button is pressed, and returns a function that unsubscribes. The
 * newest listener is called first. If it returns true, the others aren't called.
 */
export function onHardwareBack(listener: () => boolean): () => void {
  const subscription = BackHandler.addEventListener('hardwareBackPress', listener);
  return () => subscription.remove();
}

/** For presses that no listener has handled. On a phone, the navigator then goes back itself. */
export const onUnhandledBack = (_listener: () => void) => () => {};

/** For the back button of a browser, which phones don't have. */
export const onPageBack = (_listener: () => void) => () => {};

/** Whether a modal disappears while another screen covers its own. */
export const areModalsCovered = true;
