// Components whose code is loaded when they are first shown, so that screens don't wait for rare ones.
import { type ComponentType, createElement, useEffect, useState } from 'react';
import { sleep } from '@/lib/time/sleep';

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

interface Code<Props> {
  /** Undefined until the code has loaded. */
  View?: ComponentType<Props>;
  fetch: () => Promise<ComponentType<Props>>;
}

function codeOf<Props>(load: () => Promise<ComponentType<Props>>): Code<Props> {
  let loading: Promise<ComponentType<Props>> | undefined;
  const code: Code<Props> = {
    async fetch() {
      loading ??= loadWithRetry(load);
      try {
        code.View = await loading;
        return code.View;
      } catch (error) {
        loading = undefined;
        throw error;
      }
    },
  };
  return code;
}

interface Outcome<Props> {
  View?: ComponentType<Props>;
  error?: unknown;
}

interface OnDemandViewProps<Props> {
  code: Code<Props>;
  props: Props;
  Meanwhile?: ComponentType<Props>;
}

function OnDemandView<Props extends object>({ code, props, Meanwhile }: OnDemandViewProps<Props>) {
  const [{ View, error }, setOutcome] = useState<Outcome<Props>>(() => ({ View: code.View }));
  useEffect(() => {
    if (!View)
      code.fetch().then(
        (Fetched) => setOutcome({ View: Fetched }),
        (failure) => setOutcome({ error: failure }),
      );
  }, [code, View]);
  if (error) throw error;
  const Shown = View ?? Meanwhile;
  return Shown ? createElement(Shown, props) : null;
}

export type OnDemand<Props> = ComponentType<Props> & {
  /** Loads the code in advance, for components that are likely to be opened. */
  preload: () => void;
};

/**
 * `onDemand(() => import('@/features/x/big-sheet').then((code) => code.BigSheet))`. Renders `Meanwhile` or
 * nothing until the code has loaded. If that fails, rendering throws, and the next mount retries.
 */
export function onDemand<Props extends object>(
  load: () => Promise<ComponentType<Props>>,
  Meanwhile?: ComponentType<Props>,
): OnDemand<Props> {
  const code = codeOf(load);
  return Object.assign((props: Props) => createElement(OnDemandView<Props>, { code, props, Meanwhile }), {
    preload: () => void code.fetch().catch(() => {}),
  });
}
