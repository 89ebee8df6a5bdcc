import { useEffect, useState } from 'react';
import { ensureEffect, getCachedEffectUri } from '@/lib/assets';
import type { AssetRecord } from '@/shared/wire/asset';
import { isEffectFormat } from '@/ui/media/animation-format';

export type FileState = 'loading' | 'ready' | 'failed';

/** How far one attempt to load a file is. */
interface Download {
  /** Identifies the asset and the attempt. */
  key: string;
  state: FileState;
  uri: string | null;
}

function begin(key: string, asset: AssetRecord | null): Download {
  const uri = asset && getCachedEffectUri(asset);
  // Pictures and unknown assets are shown directly, without a download.
  const isReady = !!uri || !asset || !isEffectFormat(asset.format);
  return { key, uri, state: isReady ? 'ready' : 'loading' };
}

/**
 * Downloads the file of an animation with high priority. The player calls `settle` if it has started with its own
 * copy of the file, or can't play this one.
 */
export function useEffectFile(asset: AssetRecord | null) {
  const [attempt, setAttempt] = useState(0);
  const key = `${attempt} ${asset?.url}`;
  const [download, setDownload] = useState(() => begin(key, asset));
  const current = download.key === key ? download : begin(key, asset);
  // After a retry or a change of the asset, `download` is outdated.
  if (current !== download) setDownload(current);
  const settle = (state: 'ready' | 'failed', uri: string | null = null) =>
    setDownload((now) => (now.key === key ? { key, state, uri: uri ?? now.uri } : now));

  const isLoading = current.state === 'loading';
  // biome-ignore lint/correctness/useExhaustiveDependencies: the key identifies the file and the attempt
  useEffect(() => {
    if (!isLoading) return;
    ensureEffect(asset, { priority: 'high' }).then(
      (uri) => settle(uri ? 'ready' : 'failed', uri),
      () => settle('failed'),
    );
  }, [key]);

  return { ...current, settle, retry: () => setAttempt((count) => count + 1) };
}
