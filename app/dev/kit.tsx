import { Redirect } from 'expo-router';
import { lazy } from 'react';

// The condition is outside the component, so that a release doesn't contain the page.
const Page = __DEV__ ? lazy(() => import('@/features/minigames/kit-gallery')) : () => <Redirect href="/" />;

/** Components that many screens and games share. */
export default function KitRoute() {
  return <Page />;
}
