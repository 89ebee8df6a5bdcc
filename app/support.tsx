import { PlaceScreen } from '@/features/shell/place-screen';

export default function SupportRoute() {
  return <PlaceScreen place="support" />;
}
