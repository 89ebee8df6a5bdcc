import { PlaceScreen } from '@/features/shell/place-screen';

export default function LudoRoute() {
  return <PlaceScreen place="ludo" />;
}
