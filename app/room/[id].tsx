import { PlaceScreen } from '@/features/shell/place-screen';

export default function RoomRoute() {
  return <PlaceScreen place="room" />;
}
