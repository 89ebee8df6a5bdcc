// Sends chat lines and reactions to the room from inside a game.
import { useRef } from 'react';
import { sayLine } from '@/features/rooms';
import { useIdentityCacheStore } from '@/features/users/identity-cache.store';
import type { RoomChatLine } from '@/shared/wire/room-activity';
import { useRoomStore } from '@/store/room.store';

const LUCKY_PREFIX = 'emojis/lucky/';
/** How long a reaction is shown on the user's own seat. Lucky ones, such as a coin toss, stay a little longer. */
const LUCKY_SHOWN_MS = 3_700;
const SHOWN_MS = 3_500;

function ownLine(userId: string, text: string): RoomChatLine {
  const me = useIdentityCacheStore.getState().usersById[userId];
  const badges = me?.identity;
  const common = { id: `ingame-${Date.now()}`, userId, text, isSystem: false };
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

export function useSendToRoom(userId: string, roomId: string | undefined) {
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  return {
    /** Resolves to whether the line was sent. */
    say: async (text: string): Promise<boolean> => !!roomId && sayLine(roomId, ownLine(userId, text)),
    react(key: string): void {
      const { setSeatReaction, sendRoomMessage } = useRoomStore.getState();
      const isLucky = key.startsWith(LUCKY_PREFIX);
      setSeatReaction(userId, key);
      clearTimeout(timer.current);
      timer.current = setTimeout(() => setSeatReaction(userId, ''), isLucky ? LUCKY_SHOWN_MS : SHOWN_MS);
      sendRoomMessage?.(
        isLucky
          ? { type: 'LUCKY_EMOJI', userId, kind: key.slice(LUCKY_PREFIX.length) }
          : { type: 'EMOJI_REACTION', userId, emojiKey: key },
      );
    },
  };
}
