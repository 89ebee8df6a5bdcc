import { BackHandler } from 'react-native';

/**
 * Calls `listener` at every press of the phone's back button; gives the function that ends it.
 * The newest listener is asked first, and one that returns true keeps the press from the others.
 */
export function onHardwareBack(listener: () => boolean): () => void {
  const subscription = BackHandler.addEventListener('hardwareBackPress', listener);
  return () => subscription.remove();
}

/** For a press that nobody takes. The phone's navigator then goes back by itself. */
export const onUnhandledBack = (_listener: () => void) => () => {};

/** For the Back of a browser. A phone has one back button for everything. */
export const onPageBack = (_listener: () => void) => () => {};
