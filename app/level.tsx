import { PlaceScreen } from '@/features/shell/place-screen';

export default function LevelRoute() {
  return <PlaceScreen place="level" />;
}
