/*
 * Opens the direct chat with the user named in the path; a missing id becomes empty text.
 */
import { Chat } from '@/features/chat/chat-route';
import { useTextParams } from '@/features/shell/alias';

export default function DirectMessageRoute() {
  const { userId = '' } = useTextParams();
  return <Chat kind="dm" targetId={userId} />;
}
