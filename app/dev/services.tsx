import { Redirect } from 'expo-router';
import { lazy } from 'react';

// The condition stands in each route, outside the component, so that a release does not even carry the page.
// The sandbox's web client is built with it: a journey tries these services there.
const Page =
  __DEV__ || process.env.EXPO_PUBLIC_DEV_PAGES
    ? lazy(() => import('@/features/shell/services-bench'))
    : () => <Redirect href="/" />;

/** Every service of the phone that screens lean on, one button each. */
export default function ServicesRoute() {
  return <Page />;
}
