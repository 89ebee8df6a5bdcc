import { Redirect } from 'expo-router';
import { lazy, Suspense } from 'react';

// The condition stands outside the component, so that a release does not even carry the gallery.
const Gallery = __DEV__ ? lazy(() => import('@/ui/gallery')) : () => <Redirect href="/" />;

/** Every primitive on one page, for those who work on them. */
export default function PrimitivesRoute() {
  return (
    <Suspense>
      <Gallery />
    </Suspense>
  );
}
