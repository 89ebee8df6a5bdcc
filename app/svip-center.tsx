import { PlaceScreen } from '@/features/shell/place-screen';

export default function SvipCenterScreen() {
  return <PlaceScreen place="svipCenter" />;
}
