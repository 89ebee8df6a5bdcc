/*
 * Decides which actions a message offers and what each of them does. Reactions, reports and
 * notices go back to the screen through callbacks, and forwarding, pinning and starring go to the
 * chat's tools, while copying and unsending are carried out here. An entry whose condition fails
 * is falsy and so gets no row.
 */
import { setStringAsync } from 'expo-clipboard';
import type { TFunction } from 'i18next';
import { perform } from '@/lib/api/perform';
import { serverNow } from '@/lib/time/server-clock';
import type { ChatMessage } from '@/shared/wire/chat';
import { unsendDirectMessage, unsendGroupMessage } from '../api';
import { useChatStore } from '../chat.store';
import { deleteMessage, isLocal } from '../conversation/sending';
import { isYoungEnoughToUnsend } from '../messages/can-unsend';
import type { useChatSocial } from '../tools/use-chat-social';
import type { OpenConversation } from '../use-conversation';
import type { Choice } from './choice-sheet';

interface Callbacks {
  react: (message: ChatMessage) => void;
  report: (message: ChatMessage) => void;
  notify: (title: string, text: string) => void;
}

/** The actions that the user can choose for a message. */
export function choicesFor(
  message: ChatMessage,
  chat: OpenConversation,
  tools: ReturnType<typeof useChatSocial>['api'],
  t: TFunction<'chat'>,
  { react, report, notify }: Callbacks,
): (Choice | false)[] {
  const isMine = message.senderId === chat.me;
  // A view-once message can't be copied, answered or forwarded, but it can still be unsent or
  // reported.
  const isOrdinary = !message.viewOnce;
  // The server can't act on messages that are still being sent or have failed.
  const hasAllActions = isOrdinary && !isLocal(message.id);
  // The notice comes after the write, so a failed copy shows none. A message without content
  // copies an empty text.
  const copy = async () => {
    await setStringAsync(message.content ?? '');
    notify('Copied', 'Message copied to clipboard');
  };
  const unsend = () => {
    const { kind, targetId, conversationKey } = chat;
    const { id } = message;
    // Without this step the server would be asked to unsend an id that it doesn't know.
    if (isLocal(id)) return deleteMessage(chat, id);
    void perform(() => (kind === 'dm' ? unsendDirectMessage(id) : unsendGroupMessage(targetId, id)), {
      changes: [],
      failure: ['Cannot Unsend', 'Messages can only be unsent within 24 hours.'],
      // The store changes here and not before the request, so a refused unsend leaves the message
      // in place.
      onDone: () => useChatStore.getState().unsendMessage(conversationKey, id),
    });
  };
  // A message that only this phone has can always be removed.
  const isYoungEnough = isLocal(message.id) || isYoungEnoughToUnsend(message, serverNow());
  const canUnsend = isMine && !message.unsentAt && isYoungEnough;
  // The order here is the order on the sheet. An own text that failed to send gets just copy and
  // unsend.
  return [
    hasAllActions && chat.canWrite && { icon: '↩️', label: t('reply'), onPress: () => chat.reply(message) },
    hasAllActions && chat.canWrite && { icon: '😊', label: t('action_react'), onPress: () => react(message) },
    hasAllActions && { icon: '↗️', label: t('forward'), onPress: () => tools.openForward(message) },
    hasAllActions &&
      chat.canPin && {
        icon: '📌',
        label: t(message.isPinned ? 'action_unpin' : 'action_pin'),
        onPress: () => tools.togglePin(message),
      },
    hasAllActions && {
      icon: '⭐',
      label: t(message.isStarred ? 'action_unstar' : 'action_star'),
      onPress: () => tools.toggleStar(message),
    },
    isOrdinary && { icon: '📋', label: t('copyText'), onPress: () => void copy().catch(() => {}) },
    canUnsend && {
      icon: '🚫',
      label: t('unsendWithin24h'),
      isDangerous: true,
      onPress: unsend,
    },
    !isMine && { icon: '🚨', label: t('reportAbuse'), isDangerous: true, onPress: () => report(message) },
  ];
}
