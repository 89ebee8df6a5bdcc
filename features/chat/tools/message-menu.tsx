/*
 * Connects the menu of one message to the chat that is open. Replying and deleting go through
 * `chat`; reacting, forwarding, pinning and starring go through `tools`; copying and reporting are
 * handled here. In a chat without write access, reacting and replying are passed as undefined
 * instead of a handler.
 */
import { setStringAsync } from 'expo-clipboard';
import { AppAlert } from '@/lib/alert';
import { perform } from '@/lib/api/perform';
import type { ChatMessage } from '@/shared/wire/chat';
import { reportAbuse } from '../api';
import { deleteMessage } from '../conversation/sending';
import type { OpenConversation } from '../use-conversation';
import { MessageActionMenu } from './message-action-menu';
import type { useChatSocial } from './use-chat-social';

/**
 * The reason is fixed, so a report from this menu is sent as 'inappropriate' without asking the
 * user for one.
 */
const report = ({ id }: ChatMessage) =>
  void perform(() => reportAbuse('message', id, 'inappropriate'), {
    changes: [],
    failure: ['Error', 'Failed to submit report'],
    onDone: () => AppAlert.alert('Reported', 'Thank you, this message has been reported for review.'),
  });

interface MessageMenuProps {
  chat: OpenConversation;
  /**
   * Null means that no menu is shown.
   */
  message: ChatMessage | null;
  tools: ReturnType<typeof useChatSocial>['api'];
  onClose: () => void;
}

/** The menu of one message, with its actions connected. */
export function MessageMenu({ chat, message, tools, onClose }: MessageMenuProps) {
  // After this check the handlers below can use `message` without testing for null.
  if (!message) return null;
  return (
    <MessageActionMenu
      visible
      message={message}
      isMine={message.senderId === chat.me}
      canPin={chat.canPin}
      canDeleteForEveryone={chat.canDeleteForEveryone}
      onClose={onClose}
      onReact={chat.canWrite ? (emoji) => tools.react(message, emoji) : undefined}
      onCopy={() => void setStringAsync(message.content ?? '').catch(() => {})}
      onReply={chat.canWrite ? () => chat.reply(message) : undefined}
      onForward={() => tools.openForward(message)}
      onPin={() => tools.togglePin(message)}
      onStar={() => tools.toggleStar(message)}
      onReport={() => report(message)}
      onDelete={() => deleteMessage(chat, message.id)}
    />
  );
}
