import { PlaceScreen } from '@/features/shell/place-screen';

export default function DirectMessageRoute() {
  return <PlaceScreen place="chat" />;
}
