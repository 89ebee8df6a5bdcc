import { PlaceScreen } from '@/features/shell/place-screen';

export default function NewDirectChatRoute() {
  return <PlaceScreen place="chat" />;
}
