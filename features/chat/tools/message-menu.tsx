import { setStringAsync } from 'expo-clipboard';
import { showAppAlert } from '@/lib/alert';
import type { ChatMessage } from '@/shared/wire/chat';
import { reportAbuse, unsendDirectMessage, unsendGroupMessage } from '../api';
import { useChatStore } from '../chat.store';
import { dropUnsent, isLocal } from '../conversation/sending';
import type { OpenConversation } from '../use-conversation';
import { MessageActionMenu } from './message-action-menu';
import type { useChatSocial } from './use-chat-social';

const showError = (error: unknown, otherwise: string) =>
  showAppAlert('Error', (error as Error)?.message || otherwise);

async function remove(chat: OpenConversation, { id }: ChatMessage): Promise<void> {
  const { kind, targetId, conversationKey } = chat;
  if (isLocal(id)) return dropUnsent(chat, id);
  try {
    await (kind === 'dm' ? unsendDirectMessage(id) : unsendGroupMessage(targetId, id));
    useChatStore.getState().removeMessage(conversationKey, id);
  } catch (error) {
    showError(error, 'Failed to delete message');
  }
}

async function report({ id }: ChatMessage): Promise<void> {
  try {
    await reportAbuse('message', id, 'inappropriate');
    showAppAlert('Reported', 'Thank you, this message has been reported for review.');
  } catch (error) {
    showError(error, 'Failed to submit report');
  }
}

interface MessageMenuProps {
  chat: OpenConversation;
  message: ChatMessage | null;
  tools: ReturnType<typeof useChatSocial>['api'];
  onClose: () => void;
}

/** The menu of one message, with what its entries do. */
export function MessageMenu({ chat, message, tools, onClose }: MessageMenuProps) {
  if (!message) return null;
  return (
    <MessageActionMenu
      visible
      message={message}
      isMine={message.senderId === chat.me}
      canPin={chat.canPin}
      canDeleteForEveryone={chat.canDeleteForEveryone}
      onClose={onClose}
      onReact={(emoji) => tools.react(message, emoji)}
      onCopy={() => void setStringAsync(message.content ?? '').catch(() => {})}
      onReply={() => chat.reply(message)}
      onForward={() => tools.openForward(message)}
      onPin={() => tools.togglePin(message)}
      onStar={() => tools.toggleStar(message)}
      onReport={() => void report(message)}
      onDelete={() => void remove(chat, message)}
    />
  );
}
