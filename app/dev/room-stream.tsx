import { Redirect } from 'expo-router';
import { lazy } from 'react';

// Only in development: in a built client, this page would make every start load the room's code.
const Page = __DEV__ ? lazy(() => import('@/features/rooms/stream-gallery')) : () => <Redirect href="/" />;

/** Header, chat and bar of a room: `?theme=royal_gold&champion&event&rate=5`. */
export default function RoomStreamRoute() {
  return <Page />;
}
