import { PlaceScreen } from '@/features/shell/place-screen';

export default function LanguageRoute() {
  return <PlaceScreen place="settings" />;
}
