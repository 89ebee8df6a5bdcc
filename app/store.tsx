import { PlaceScreen } from '@/features/shell/place-screen';

export default function StoreRoute() {
  return <PlaceScreen place="store" />;
}
