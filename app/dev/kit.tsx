import { Redirect } from 'expo-router';
import { lazy } from 'react';

// The condition stands in each route, outside the component, so that a release does not even carry the page.
const Page = __DEV__ ? lazy(() => import('@/features/minigames/kit-gallery')) : () => <Redirect href="/" />;

/** What many screens share, and what the games are made of. */
export default function KitRoute() {
  return <Page />;
}
