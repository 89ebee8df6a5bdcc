import { PlaceScreen } from '@/features/shell/place-screen';

export default function StarredMessagesRoute() {
  return <PlaceScreen place="chat" />;
}
