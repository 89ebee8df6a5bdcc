import { AppState } from 'react-native';

/** "active" in the foreground, "inactive" in passing, "background" out of sight; unknown at an early start. */
export const currentAppState = (): string | null => AppState.currentState;

/** Calls `listener` with every new state; gives the function that ends it. */
export function onAppStateChange(listener: (state: string) => void): () => void {
  const subscription = AppState.addEventListener('change', listener);
  return () => subscription.remove();
}
