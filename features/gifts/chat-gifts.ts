// Gifts that are sent as chat messages: to the peer of a direct chat, or to members of a group.
import { apiPath } from '@/lib/api/client';
import { postOnce } from '@/lib/api/methods';
import { randomText } from '@/lib/random-text';
import type { GiftSendResult } from '@/shared/wire/gift';

export const MAX_CHAT_GIFT_RECIPIENTS = 10;

export type GiftChatTarget = { kind: 'dm'; peerId: string } | { kind: 'group'; groupId: string };

export const newGiftIdempotencyKey = (): string => `cg-${Date.now().toString(36)}-${randomText(10)}`;

export function sendChatGift(
  target: GiftChatTarget,
  recipientIds: string[],
  giftId: string,
  quantity: number,
  idempotencyKey = newGiftIdempotencyKey(),
): Promise<GiftSendResult> {
  const sent = { giftId, quantity, idempotencyKey };
  if (target.kind === 'dm')
    return postOnce(idempotencyKey, '/messages/gifts', { receiverId: target.peerId, ...sent });
  const receiverIds = recipientIds.slice(0, MAX_CHAT_GIFT_RECIPIENTS);
  return postOnce(idempotencyKey, apiPath`/groups/${target.groupId}/gifts`, { receiverIds, ...sent });
}

const ERROR_KEYS: Readonly<Record<string, string>> = {
  BLOCKED_BY_YOU: 'block_error_by_you',
  BLOCKED_BY_THEM: 'block_error_by_them',
  TOO_MANY_RECIPIENTS: 'gift_error_too_many',
  RECIPIENT_NOT_MEMBER: 'gift_error_not_member',
  NOT_MEMBER: 'gift_error_not_member',
  CHAT_GIFTS_DISABLED: 'gift_error_disabled',
  STRANGER_RATE_LIMIT: 'gift_error_stranger_limit',
  ACCOUNT_BANNED: 'gift_error_banned',
  PROPOSAL_ONLY: 'gift_error_ring',
  SELF_GIFT: 'gift_error_self',
};

/** The text key in the namespace "chat" for this refusal. If null, show the server's message. */
export const chatGiftErrorKey = (code?: string | null): string | null =>
  code && Object.hasOwn(ERROR_KEYS, code) ? ERROR_KEYS[code]! : null;
