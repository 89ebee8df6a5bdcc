import { PlaceScreen } from '@/features/shell/place-screen';

export default function AgencyRoute() {
  return <PlaceScreen place="agency" />;
}
