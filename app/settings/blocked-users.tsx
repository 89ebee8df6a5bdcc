import { PlaceScreen } from '@/features/shell/place-screen';

export default function BlockedUsersRoute() {
  return <PlaceScreen place="settings" />;
}
