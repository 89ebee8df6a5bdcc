import { Redirect } from 'expo-router';
import { lazy } from 'react';

// The condition is outside the component, so that a release doesn't contain the page.
const Page = __DEV__
  ? lazy(() => import('@/ui/identity/gallery/identity-gallery'))
  : () => <Redirect href="/" />;

/** People and their rank, in every state they can be in. */
export default function IdentityRoute() {
  return <Page />;
}
