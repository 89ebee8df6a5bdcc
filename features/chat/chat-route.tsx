import { onDemand } from '@/ui/on-demand';
import { ChatScreen } from './chat-screen';
import { isMessagesNewUiEnabled } from './new-ui-switch';
import type { ConversationKind } from './use-conversation';

const OlderChat = onDemand(() => import('./older-chat').then((code) => code.OlderChat));

/** A chat in the new or the older design, as set on this phone. */
export function Chat(props: { kind: ConversationKind; targetId: string; embedded?: boolean }) {
  'use no memo'; // The setting must be read on every render.
  return isMessagesNewUiEnabled() ? <ChatScreen {...props} /> : <OlderChat {...props} />;
}

export const GroupChatView = ({ groupId, embedded = false }: { groupId: string; embedded?: boolean }) => (
  <Chat kind="group" targetId={groupId} embedded={embedded} />
);
