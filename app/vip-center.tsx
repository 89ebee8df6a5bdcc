import { PlaceScreen } from '@/features/shell/place-screen';

export default function VipCenterScreen() {
  return <PlaceScreen place="vipCenter" />;
}
