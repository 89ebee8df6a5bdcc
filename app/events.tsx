import { PlaceScreen } from '@/features/shell/place-screen';

export default function EventsRoute() {
  return <PlaceScreen place="events" />;
}
