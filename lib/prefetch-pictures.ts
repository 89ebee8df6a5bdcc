import { Image } from 'expo-image';

/**
 * Downloads pictures that will soon be shown. Never fails. Each gets a call of its own: on Android, a call for several
 * can crash the application when two of them arrive at the same moment.
 */
export async function prefetchPictures(
  addresses: Iterable<string>,
  cachePolicy?: 'disk' | 'memory-disk',
): Promise<void> {
  const load = (address: string) => Image.prefetch(address, cachePolicy).catch(() => false);
  await Promise.all([...new Set(addresses)].map(load));
}
