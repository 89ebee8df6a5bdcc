import { PlaceScreen } from '@/features/shell/place-screen';

export default function GroupChatRoute() {
  return <PlaceScreen place="chat" />;
}
