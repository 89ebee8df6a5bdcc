import { Redirect } from 'expo-router';
import { lazy } from 'react';

// The condition is outside the component, so that a release doesn't contain the page.
const Page = __DEV__ ? lazy(() => import('@/ui/gallery')) : () => <Redirect href="/" />;

/** Every primitive on one page, for those who work on them. */
export default function PrimitivesRoute() {
  return <Page />;
}
