import { PlaceScreen } from '@/features/shell/place-screen';

export default function SeasonRoute() {
  return <PlaceScreen place="season" />;
}
