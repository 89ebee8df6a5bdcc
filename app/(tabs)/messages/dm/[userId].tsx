import { ChatScreen } from '@/features/chat/chat-screen';
import { useTextParams } from '@/features/shell/alias';

export default function DirectMessageRoute() {
  const { userId = '' } = useTextParams();
  return <ChatScreen kind="dm" targetId={userId} />;
}
