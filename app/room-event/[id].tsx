import { PlaceScreen } from '@/features/shell/place-screen';

export default function RoomEventRouteFallback() {
  return <PlaceScreen place="roomEvent" />;
}
