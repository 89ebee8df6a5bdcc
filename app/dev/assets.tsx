import { Redirect } from 'expo-router';
import { lazy } from 'react';

// The condition is outside the component, so that a release doesn't contain the page.
const Page = __DEV__ ? lazy(() => import('@/features/effects/asset-gallery')) : () => <Redirect href="/" />;

/** Every asset of the catalogue, playing. */
export default function AssetsRoute() {
  return <Page />;
}
