import { PlaceScreen } from '@/features/shell/place-screen';

export default function TrustedDevicesRoute() {
  return <PlaceScreen place="settings" />;
}
