import { useEffect, useState } from 'react';
import { ensureAsset, getCachedAssetUri } from '@/lib/assets';
import { isEncryptedAsset } from '@/lib/assets/manifest';
import type { AssetRecord } from '@/shared/wire/asset';
import { isEffectFormat } from './animation-format';

/** A file on this phone; the browser's are named "blob:". */
const isLocalPath = (address: string | null | undefined): address is string =>
  /^(file:\/\/|blob:|\/)/.test(address ?? '');

const needsFile = (asset: AssetRecord) => isEffectFormat(asset.format) || isEncryptedAsset(asset);

/**
 * The address from which an asset is played: a local `src` as it is, the cached file of what needs one, else the
 * asset's own address. Null while it is fetched; a newer version of the same asset replaces the older one once it is here.
 */
export function useMediaFile(asset: AssetRecord | null, src?: string, format?: string): string | null {
  // Rows of a list are used again for other assets, whose place the old picture must not take.
  const owner = `${format} ${isLocalPath(src) || !asset ? src : asset.id}`;
  const [file, setFile] = useState(() => {
    const uri = isLocalPath(src) ? src : asset && isEffectFormat(asset.format) && getCachedAssetUri(asset);
    return { owner, uri: uri || null };
  });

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
      else ensureAsset(asset).then(show);
    }
    return () => {
      isCurrent = false;
    };
  }, [asset, src, owner]);

  return file.owner === owner ? file.uri : null;
}
