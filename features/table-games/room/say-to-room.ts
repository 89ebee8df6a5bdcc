/*
 * Builds a chat line from the user's cached identity and sends it to the room; without a room id
 * nothing is sent and the answer is false.
 */
import { sayLine } from '@/features/rooms';
import { useIdentityCacheStore } from '@/features/users/identity-cache.store';
import type { RoomChatLine } from '@/shared/wire/room-activity';

function ownLine(userId: string, text: string): RoomChatLine {
  const me = useIdentityCacheStore.getState().usersById[userId];
  const badges = me?.identity;
  const common = { id: `ingame-${Date.now()}`, userId, text, isSystem: false };
  // An anonymous user's real name, avatar, gender and levels are replaced before the line is sent.
  if (me?.isAnonymous)
    return {
      ...common,
      userName: 'Anonymous',
      avatarUrl: null,
      gender: 'secret',
      blueLevel: 1,
      pinkLevel: 1,
      vipTier: 0,
      isAnonymous: true,
    };
  // `||` lets an empty display name fall back to the username, while `??` keeps a level of 0.
  return {
    ...common,
    userName: me?.displayName || me?.username || 'Player',
    avatarUrl: me?.avatarUrl,
    gender: me?.gender ?? 'male',
    blueLevel: badges?.blueLevel ?? 1,
    pinkLevel: badges?.pinkLevel ?? 1,
    vipTier: badges?.vipTier ?? 0,
    isAnonymous: false,
  };
}

/** Says something in the room's chat from inside a game. Resolves to whether the line was sent. */
export const sayToRoom = async (userId: string, roomId: string | undefined, text: string): Promise<boolean> =>
  !!roomId && sayLine(roomId, ownLine(userId, text));
