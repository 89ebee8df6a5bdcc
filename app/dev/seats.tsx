import { Redirect } from 'expo-router';
import { lazy } from 'react';

// Only in development: in a built client, this page would make every start load the room's code.
const Page = __DEV__ ? lazy(() => import('@/features/rooms/seat-gallery')) : () => <Redirect href="/" />;

/** The seats of a room in every state: `?count=16&full&theme=diwali&team`, `?cinema`, `?sheet=notice`. */
export default function SeatsRoute() {
  return <Page />;
}
