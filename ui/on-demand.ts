// Views whose code is fetched when they are first shown, so that a screen does not wait for what few people open.
import { type ComponentType, createElement, lazy, Suspense } from 'react';
import { sleep } from '@/lib/sleep';

const ATTEMPTS = 5;
const PAUSE_MS = 2_000;

/** Tries up to five times, with longer and longer pauses. */
export async function loadWithRetry<T>(load: () => Promise<T>, attempt = 1): Promise<T> {
  try {
    return await load();
  } catch (error) {
    if (attempt === ATTEMPTS) throw error;
    await sleep(PAUSE_MS * attempt);
    return loadWithRetry(load, attempt + 1);
  }
}

export type OnDemand<Props> = ComponentType<Props> & {
  /** Fetches the code ahead, for what is likely to be opened. */
  preload: () => Promise<unknown>;
};

/** `onDemand(() => import('./big-sheet').then((code) => code.BigSheet))`. Draws nothing until the code is there. */
export function onDemand<Props extends object>(load: () => Promise<ComponentType<Props>>): OnDemand<Props> {
  let loading: Promise<{ default: ComponentType<Props> }> | undefined;
  const preload = () => {
    loading ??= loadWithRetry(load).then((View) => ({ default: View }));
    return loading;
  };
  const View = lazy(preload) as unknown as ComponentType<Props>;
  return Object.assign(
    (props: Props) => createElement(Suspense, { fallback: null }, createElement(View, props)),
    { preload },
  );
}
