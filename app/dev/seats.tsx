import { Redirect } from 'expo-router';
import { lazy } from 'react';

// Only from the bundler: in a built client this page would move the room's code into what every start loads.
const Page = __DEV__ ? lazy(() => import('@/features/rooms/seat-gallery')) : () => <Redirect href="/" />;

/** The seats of a room in every state: `?count=16&full&theme=diwali&team`, `?cinema`, `?sheet=notice`. */
export default function SeatsRoute() {
  return <Page />;
}
