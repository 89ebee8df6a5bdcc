import { PlaceScreen } from '@/features/shell/place-screen';

export default function ShareWinRoute() {
  return <PlaceScreen place="shareWin" />;
}
