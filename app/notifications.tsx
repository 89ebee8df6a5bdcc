import { PlaceScreen } from '@/features/shell/place-screen';

export default function NotificationsRoute() {
  return <PlaceScreen place="events" />;
}
