import { AppState } from 'react-native';

/** "active" in the foreground, "inactive" in between, "background" if hidden. May be unknown at startup. */
export const currentAppState = (): string | null => AppState.currentState;

/** Calls `listener` with every new state. Returns a function that unsubscribes. */
export function onAppStateChange(listener: (state: string) => void): () => void {
  const subscription = AppState.addEventListener('change', listener);
  return () => subscription.remove();
}
