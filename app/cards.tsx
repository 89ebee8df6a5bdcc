import { PlaceScreen } from '@/features/shell/place-screen';

export default function CardsRoute() {
  return <PlaceScreen place="cards" />;
}
