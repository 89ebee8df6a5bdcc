/*
 * Opens the group chat named in the path; a missing id becomes empty text.
 */
import { GroupChatView } from '@/features/chat/chat-route';
import { useTextParams } from '@/features/shell/alias';

export default function GroupChatRoute() {
  const { groupId = '' } = useTextParams();
  return <GroupChatView groupId={groupId} />;
}
