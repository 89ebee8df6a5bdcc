import { PlaceScreen } from '@/features/shell/place-screen';

export default function InviteRoute() {
  return <PlaceScreen place="invite" />;
}
