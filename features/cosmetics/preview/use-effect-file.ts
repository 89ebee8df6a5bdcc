import { useEffect, useState } from 'react';
import { ensureEffect, getCachedEffectUri } from '@/lib/assets';
import type { AssetRecord } from '@/shared/wire/asset';
import { isEffectFormat } from '@/ui/media/animation-format';

export type FileState = 'loading' | 'ready' | 'failed';

interface Held {
  /** The try that this belongs to. */
  key: string;
  state: FileState;
  uri: string | null;
}

function begin(key: string, asset: AssetRecord | null): Held {
  const uri = asset && getCachedEffectUri(asset);
  // A picture, and what nobody can name, is shown as it is: there is nothing to wait for.
  const isThere = !!uri || !asset || !isEffectFormat(asset.format);
  return { key, uri, state: isThere ? 'ready' : 'loading' };
}

/**
 * Fetches the file of an animation before others are. `settle` is for the player, which may know more: it has started
 * with a file of its own, or cannot play this one.
 */
export function useEffectFile(asset: AssetRecord | null) {
  const [attempt, setAttempt] = useState(0);
  const key = `${attempt} ${asset?.url}`;
  const [held, setHeld] = useState(() => begin(key, asset));
  const shown = held.key === key ? held : begin(key, asset);
  if (shown !== held) setHeld(shown);
  const settle = (state: 'ready' | 'failed', uri: string | null = null) =>
    setHeld((now) => (now.key === key ? { key, state, uri: uri ?? now.uri } : now));

  const isLoading = shown.state === 'loading';
  // biome-ignore lint/correctness/useExhaustiveDependencies: the key says which file is wanted, and for which try
  useEffect(() => {
    if (!isLoading) return;
    ensureEffect(asset, { priority: 'high' }).then(
      (uri) => settle(uri ? 'ready' : 'failed', uri),
      () => settle('failed'),
    );
  }, [key]);

  return { ...shown, settle, retry: () => setAttempt((count) => count + 1) };
}
