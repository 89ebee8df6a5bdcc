import { Redirect } from 'expo-router';
import { lazy } from 'react';

// The condition stands in each route, outside the component, so that a release does not even carry the page.
const Page =
  __DEV__ || process.env.EXPO_PUBLIC_DEV_PAGES
    ? lazy(() => import('@/features/chat/chat-bench'))
    : () => <Redirect href="/" />;

/** One direct chat without the chat screens: `?with=<userId>`. */
export default function ChatRoute() {
  return <Page />;
}
