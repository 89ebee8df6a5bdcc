import { PlaceScreen } from '@/features/shell/place-screen';

export default function UserRoute() {
  return <PlaceScreen place="profile" />;
}
