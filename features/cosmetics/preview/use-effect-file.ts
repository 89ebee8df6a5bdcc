import { useEffect, useState } from 'react';
import { ensureEffect, getCachedEffectUri } from '@/lib/assets';
import type { AssetRecord } from '@/shared/wire/asset';
import { isEffectFormat } from '@/ui/media/animation-format';

export type FileState = 'loading' | 'ready' | 'failed';

interface Held {
  /** Identifies the asset and the attempt. */
  key: string;
  state: FileState;
  uri: string | null;
}

function begin(key: string, asset: AssetRecord | null): Held {
  const uri = asset && getCachedEffectUri(asset);
  // Pictures and unknown assets are shown directly, without a download.
  const isThere = !!uri || !asset || !isEffectFormat(asset.format);
  return { key, uri, state: isThere ? 'ready' : 'loading' };
}

/**
 * Downloads the file of an animation with high priority. The player calls `settle` if it has started with its own
 * copy of the file, or can't play this one.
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
  // biome-ignore lint/correctness/useExhaustiveDependencies: the key identifies the file and the attempt
  useEffect(() => {
    if (!isLoading) return;
    ensureEffect(asset, { priority: 'high' }).then(
      (uri) => settle(uri ? 'ready' : 'failed', uri),
      () => settle('failed'),
    );
  }, [key]);

  return { ...shown, settle, retry: () => setAttempt((count) => count + 1) };
}
