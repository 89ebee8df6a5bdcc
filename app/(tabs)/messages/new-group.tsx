import { PlaceScreen } from '@/features/shell/place-screen';

export default function NewGroupRoute() {
  return <PlaceScreen place="chat" />;
}
