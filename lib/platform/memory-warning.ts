import { AppState } from 'react-native';

/** Calls `listener` when a phone is low on memory. Returns a function that unsubscribes. */
export function onMemoryWarning(listener: () => void): () => void {
  const subscription: { remove: () => void } | undefined = AppState.addEventListener(
    'memoryWarning',
    listener,
  );
  return () => subscription?.remove();
}
