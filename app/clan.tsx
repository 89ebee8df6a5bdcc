import { PlaceScreen } from '@/features/shell/place-screen';

export default function ClanRoute() {
  return <PlaceScreen place="clan" />;
}
