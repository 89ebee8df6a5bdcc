import { Redirect } from 'expo-router';
import { lazy } from 'react';

// The condition stands in each route, outside the component, so that a release does not even carry the page.
const Page = __DEV__ ? lazy(() => import('@/features/voice/voice-bench')) : () => <Redirect href="/" />;

/** The voice of a room, without the room around it: `?room=<roomId>`. */
export default function VoiceRoute() {
  return <Page />;
}
