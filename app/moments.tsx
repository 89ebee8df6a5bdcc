import { PlaceScreen } from '@/features/shell/place-screen';

export default function MomentsRoute() {
  return <PlaceScreen place="moments" />;
}
