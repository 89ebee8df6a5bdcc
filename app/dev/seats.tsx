import { Redirect } from 'expo-router';

// The condition stands outside the component, so that a release does not even carry the gallery.
const Gallery = __DEV__ ? require('@/features/rooms/seat-gallery').default : () => <Redirect href="/" />;

/** The seats of a room in every state: `?count=16&full&theme=diwali&team`, `?cinema`, `?sheet=notice`. */
export default function SeatsRoute() {
  return <Gallery />;
}
