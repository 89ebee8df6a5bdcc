import { Redirect } from 'expo-router';
import { lazy } from 'react';

// The condition is outside the component, so that a release doesn't contain the page.
const Page = __DEV__ ? lazy(() => import('@/features/store/wardrobe-gallery')) : () => <Redirect href="/" />;

/** Every cosmetic on a card and in its preview, and the user's own wardrobe. */
export default function WardrobeRoute() {
  return <Page />;
}
