import { PlaceScreen } from '@/features/shell/place-screen';

export default function PowerConsoleRoute() {
  return <PlaceScreen place="powerConsole" />;
}
