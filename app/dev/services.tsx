import { Redirect } from 'expo-router';
import { lazy } from 'react';

// The condition is outside the component, so that a release doesn't contain the page. The sandbox's web
// client does, for a browser journey that tries these services.
const Page =
  __DEV__ || process.env.EXPO_PUBLIC_DEV_PAGES
    ? lazy(() => import('@/features/shell/services-bench'))
    : () => <Redirect href="/" />;

/** One button for each service of the phone that screens use. */
export default function ServicesRoute() {
  return <Page />;
}
