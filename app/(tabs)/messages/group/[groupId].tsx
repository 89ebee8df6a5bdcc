import { ChatScreen } from '@/features/chat/chat-screen';
import { useTextParams } from '@/features/shell/alias';

export default function GroupChatRoute() {
  const { groupId = '' } = useTextParams();
  return <ChatScreen kind="group" targetId={groupId} />;
}
