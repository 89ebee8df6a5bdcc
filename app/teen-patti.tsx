import { PlaceScreen } from '@/features/shell/place-screen';

export default function TeenPattiScreen() {
  return <PlaceScreen place="teenPatti" />;
}
