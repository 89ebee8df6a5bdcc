import { Redirect } from 'expo-router';
import { lazy } from 'react';

// The condition stands in each route, outside the component, so that a release does not even carry the page.
const Page = __DEV__ ? lazy(() => import('@/features/store/wardrobe-gallery')) : () => <Redirect href="/" />;

/** Every cosmetic on a card and in its preview, and the own wardrobe. */
export default function WardrobeRoute() {
  return <Page />;
}
