import { Redirect } from 'expo-router';
import { lazy, Suspense } from 'react';

// The condition stands outside the component, so that a release does not even carry the gallery.
const Gallery = __DEV__
  ? lazy(() => import('@/ui/identity/gallery/identity-gallery'))
  : () => <Redirect href="/" />;

/** People and their rank, in every state they can be in. */
export default function IdentityRoute() {
  return (
    <Suspense>
      <Gallery />
    </Suspense>
  );
}
