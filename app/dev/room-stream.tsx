import { Redirect } from 'expo-router';

// The condition stands outside the component, so that a release does not even carry the gallery.
const Gallery = __DEV__ ? require('@/features/rooms/stream-gallery').default : () => <Redirect href="/" />;

/** Header, chat and bar of a room: `?theme=royal_gold&champion&event&rate=5`. */
export default function RoomStreamRoute() {
  return <Gallery />;
}
