import { Redirect } from 'expo-router';
import { lazy, Suspense } from 'react';

// The condition stands outside the component, so that a release does not even carry the gallery.
const Gallery = __DEV__
  ? lazy(() => import('@/features/effects/asset-gallery'))
  : () => <Redirect href="/" />;

/** Every asset of the catalogue, playing. */
export default function AssetsRoute() {
  return (
    <Suspense>
      <Gallery />
    </Suspense>
  );
}
