// Events about CP (couples), friends CP (closest friends) and kinship (bonds with a role, such as "brother"). Requests
// for such a bond are messages in the direct chat.
import { useChatStore } from '@/features/chat/chat.store';
import { dmKey } from '@/features/chat/chat-keys';
import { COUPLE_KEYS } from '@/features/social/relations';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import type { ChatRequestStatus } from '@/shared/wire/chat';
import { type Handler, type Handlers, type Payload, refresh, toast } from './event';

const { bonds, chat, user } = APP_QUERY_KEYS;

/** Sets the status of a request in the chat. Without `partnerId`, all loaded chats are searched. */
function setRequestStatus({ bondId, partnerId }: Payload, status: ChatRequestStatus): void {
  if (!bondId) return;
  useChatStore.getState().updateRequestStatus(partnerId ? dmKey(partnerId) : '', bondId, status);
}

/**
 * Handles a change of a couple: reloads the screens that show it and the number of unread messages, then runs what is
 * special about this `change`.
 */
const couple =
  (change: Handler = () => {}): Handler =>
  (payload, event) => {
    refresh(...COUPLE_KEYS, bonds.rings(), user.profile(), chat.inbox);
    change(payload, event);
  };

const refreshFriends = () => refresh(bonds.friendsCp(), bonds.eligible());

const kinship =
  (status?: ChatRequestStatus): Handler =>
  (payload) => {
    refresh(bonds.kinship(), bonds.kinshipEligible);
    if (status) setRequestStatus(payload, status);
  };

export const bondHandlers: Handlers = {
  CP_BOND_FORMED: couple((payload) => setRequestStatus(payload, 'accepted')),
  CP_REQUEST_DECLINED: couple(({ bondId }) => setRequestStatus({ bondId }, 'declined')),
  // The couple has parted, so the request to part was accepted. Its id in the chat begins with "break:".
  CP_BOND_BROKEN: couple(({ bondId }) => {
    if (bondId) setRequestStatus({ bondId: `break:${bondId}` }, 'accepted');
  }),
  CP_RING_RECEIVED: couple(),
  CP_PROPOSAL_RECEIVED: couple(),
  // Nobody has answered the request in time, or it can't be accepted any more, for example because of a block.
  BOND_REQUEST_EXPIRED: couple(({ bondId }) => setRequestStatus({ bondId }, 'expired')),
  CP_PROPOSAL_DECLINED: couple(),
  CP_MARRIED: couple(),

  FRIEND_CP_INVITE_RECEIVED: ({ inviterName }) => {
    refreshFriends();
    toast({
      type: 'general',
      title: 'Friends CP Invite 💜',
      body: `${inviterName || 'A friend'} invited you to be Friends CP!`,
    });
  },
  FRIEND_CP_INVITE_DECLINED: ({ bondId }) => {
    refreshFriends();
    setRequestStatus({ bondId }, 'declined');
  },
  FRIEND_CP_INVITER_NEEDS_SC: ({ partnerName, cost }) =>
    toast({
      type: 'general',
      title: 'Super Coins Needed ⚠️',
      body: `Friends CP with ${partnerName || 'friend'} needs ${cost || 0} SC to complete.`,
    }),
  FRIEND_CP_BOND_FORMED: (payload) => {
    refreshFriends();
    setRequestStatus(payload, 'accepted');
    toast({
      type: 'general',
      title: 'Friends CP Connected! 💜',
      body: 'You formed a new Friends CP bond!',
    });
  },
  FRIEND_CP_DISSOLVED: () => {
    refreshFriends();
    toast({
      type: 'general',
      title: 'Friends CP Dissolved',
      body: 'A Friends CP bond was dissolved.',
    });
  },

  KINSHIP_FORMED: kinship('accepted'),
  KINSHIP_DECLINED: kinship('declined'),
  KINSHIP_ENDED: kinship(),
};
