/*
 * Finds the address that a tapped notification should lead to, without opening it. The
 * notification's own link wins, then the category and the ids in the payload decide; undefined
 * means that there is nowhere to go.
 */
import type { NotificationRecord } from '@/shared/wire/notification';

type Notice = Pick<NotificationRecord, 'category' | 'deepLink' | 'payload'>;

/** The link of a notification. If it has none, it is derived from its category. */
export function linkOf({ category, deepLink, payload }: Notice): string | undefined {
  // An empty string counts as no link and falls through to the category.
  if (deepLink) return deepLink;
  // The payload may be null or missing, and each id in it too.
  const { followerId, senderId, roomId } = payload ?? {};
  switch (category) {
    case 'follow':
      return followerId && `tavrio://user/${followerId}`;
    case 'friend_request':
      return 'tavrio://friends?requests=true';
    case 'gift':
      // A gift always leads somewhere: without a sender, to the wallet.
      return senderId ? `tavrio://user/${senderId}` : 'tavrio://wallet';
    case 'cp_proposal':
      return 'tavrio://profile/cp';
    case 'room_invite':
      return roomId && `tavrio://rooms/${roomId}`;
    case 'reward':
    case 'withdrawal':
      return 'tavrio://wallet';
    case 'family_application':
      return 'tavrio://clan';
  }
}
