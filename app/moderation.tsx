import { PlaceScreen } from '@/features/shell/place-screen';

export default function ModerationRoute() {
  return <PlaceScreen place="moderation" />;
}
