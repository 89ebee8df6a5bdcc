import { PlaceScreen } from '@/features/shell/place-screen';

export default function LinkEmailRoute() {
  return <PlaceScreen place="settings" />;
}
