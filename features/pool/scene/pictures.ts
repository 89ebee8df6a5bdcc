/*
 * Holds the images of the pool table in one place and tells a component when it can show them. The
 * views use the same `PICTURES` entries that the hook loads ahead.
 */
import { Asset } from 'expo-asset';
import { useEffect, useState } from 'react';

export const PICTURES = {
  table: require('@/assets/games/pool/table.webp'),
  light: require('@/assets/games/pool/light.webp'),
  stripe: require('@/assets/games/pool/stripe.webp'),
  numbers: require('@/assets/games/pool/numbers.webp'),
  shadow: require('@/assets/games/pool/shadow.webp'),
  puff: require('@/assets/games/pool/puff.webp'),
  railPuff: require('@/assets/games/pool/puff_rail.webp'),
  sparks: require('@/assets/games/pool/sparks.webp'),
  glow: require('@/assets/games/pool/glow.webp'),
  net: require('@/assets/games/pool/net.webp'),
};

/** Whether the table's images have been loaded. Doesn't wait for images that fail to load. */
export function usePicturesReady(): boolean {
  const [isReady, setReady] = useState(false);
  useEffect(() => {
    // Loading can outlast the component, whose state must then be left alone.
    let isMounted = true;
    // The `catch` comes before the `then`, so a failure also leads to `setReady`. Otherwise one
    // broken image would keep `isReady` false.
    Asset.loadAsync(Object.values(PICTURES))
      .catch(() => {})
      .then(() => isMounted && setReady(true));
    return () => {
      isMounted = false;
    };
  }, []);
  return isReady;
}
