import { PlaceScreen } from '@/features/shell/place-screen';

export default function EventRoute() {
  return <PlaceScreen place="event" />;
}
