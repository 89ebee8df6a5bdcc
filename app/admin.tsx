import { PlaceScreen } from '@/features/shell/place-screen';

export default function AdminRoute() {
  return <PlaceScreen place="admin" />;
}
