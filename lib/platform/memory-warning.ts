import { AppState } from 'react-native';

/** Calls `listener` when the phone runs short of memory; gives the function that ends it. Browsers never warn. */
export function onMemoryWarning(listener: () => void): () => void {
  const subscription: { remove: () => void } | undefined = AppState.addEventListener(
    'memoryWarning',
    listener,
  );
  return () => subscription?.remove();
}
