import { PlaceScreen } from '@/features/shell/place-screen';

export default function MomentRoute() {
  return <PlaceScreen place="moment" />;
}
