import { showOutcome } from '@/lib/api/server-error';
import { t } from '@/lib/i18n/i18n';
import type { ChatKind } from '@/shared/wire/chat';
import { setMessageReaction } from '../api';
import { useChatStore } from '../chat.store';

/** A double tap sends the first one. */
export const ALLOWED_REACTION_EMOJIS = ['❤️', '👍', '🔥', '😂', '😮', '😢', '👏', '🎉'] as const;

export const showSocialFailure = (error: unknown): void =>
  showOutcome(error, t('chat:social_action_failed'), t('chat:social_action_failed_body'));

/** Sends a reaction, and shows it after the server has responded. Never fails. */
export async function react(
  kind: ChatKind,
  conversationKey: string,
  messageId: string,
  emoji: string,
): Promise<void> {
  try {
    const answer = await setMessageReaction(kind, messageId, emoji);
    if (!answer?.reactionSummary) return;
    useChatStore.getState().updateReactionSummary(conversationKey, messageId, answer.reactionSummary);
  } catch (error) {
    showSocialFailure(error);
  }
}
