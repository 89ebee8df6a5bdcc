import { Redirect } from 'expo-router';
import { lazy, Suspense } from 'react';

// The condition stands outside the component, so that a release does not even carry the page.
const VoiceBench = __DEV__ ? lazy(() => import('@/features/voice/voice-bench')) : () => <Redirect href="/" />;

/** The voice of a room, without the room around it. */
export default function VoiceRoute() {
  return (
    <Suspense>
      <VoiceBench />
    </Suspense>
  );
}
