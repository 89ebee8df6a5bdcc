import { PlaceScreen } from '@/features/shell/place-screen';

export default function RoomCreateRoute() {
  return <PlaceScreen place="roomCreate" />;
}
