// Tells which files of the CDN are not encrypted, so that they can be shown directly from their address.
import { env } from '@/config/env';
import { isPlainPath } from '@/shared/plain-assets';
import type { AssetRecord } from '@/shared/wire/asset';

const withoutVersion = (path: string) => path.replace(/^v2\//, '');

/** The path of an address on any host, or of a path itself, without the folder of its version. */
export function pathOnCdn(reference: string): string {
  const base = `${env.cdnBaseUrl}/`;
  const path = reference.startsWith(base)
    ? reference.slice(base.length)
    : reference.replace(/^https?:\/\/[^/]*\/?/, '');
  return withoutVersion(path);
}

/** Whether the asset with this path or address is not encrypted. */
export function isPlainAsset(reference: string): boolean {
  // The text of embedded data can contain anything, even what looks like a path.
  if (reference.startsWith('data:')) return true;
  return isPlainPath(withoutVersion(pathOnCdn(reference).replace(/^\/+/, '')));
}

/** An encrypted asset is never shown from its address: the cache fetches it and a player opens it. */
export const isEncryptedAsset = ({ encrypted, url, id }: AssetRecord): boolean =>
  encrypted || (url.includes('/v2/') && !isPlainAsset(id));
