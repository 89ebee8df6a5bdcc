import { useEffect, useState } from 'react';
import { ensureAsset, getCachedAssetUri } from '@/lib/assets';
import { isEncryptedAsset } from '@/lib/assets/manifest';
import type { AssetRecord } from '@/shared/wire/asset';
import { useFailedSource } from '../use-failed-source';
import { isEffectFormat } from './animation-format';

/** Whether the URL is that of a local file. In browsers, those begin with "blob:". */
const isLocalPath = (address: string | null | undefined): address is string =>
  /^(file:\/\/|blob:|\/)/.test(address ?? '');

const needsFile = (asset: AssetRecord) => isEffectFormat(asset.format) || isEncryptedAsset(asset);

/**
 * The URL from which an asset is played: a local `src`, the cached file if one is needed, or else the asset's
 * own URL. Null while it is loading. If only an older version of the file is cached, that one is played.
 */
export function useMediaFile(asset: AssetRecord | null, src?: string, format?: string): string | null {
  // What the file belongs to. Lists reuse rows for other assets, which must not show the old picture.
  const owner = `${format} ${isLocalPath(src) || !asset ? src : asset.id}`;
  const [file, setFile] = useState(() => {
    const uri = isLocalPath(src) ? src : asset && isEffectFormat(asset.format) && getCachedAssetUri(asset);
    return { owner, uri: uri || null };
  });

  const [progress, report] = useFailedSource(asset?.url);
  useEffect(() => {
    let isCurrent = true;
    const show = (uri: string | null | undefined) => {
      if (!isCurrent || !uri) return;
      setFile((held) => (held.owner === owner && held.uri === uri ? held : { owner, uri }));
    };
    if (isLocalPath(src) || !asset) show(src);
    else if (!needsFile(asset)) show(asset.url);
    else {
      const cached = getCachedAssetUri(asset);
      if (cached) show(cached);
      else if (progress !== 'failed')
        ensureAsset(asset).then((uri) => {
          if (uri) show(uri);
          else if (isCurrent) report(false);
        });
    }
    return () => {
      isCurrent = false;
    };
  }, [asset, src, owner, progress, report]);

  return file.owner === owner ? file.uri : null;
}
