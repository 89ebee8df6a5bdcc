/*
 * Puts an emoji on the user's seat in the store, removes it after a time that depends on its kind,
 * and tells the room about it.
 */
import { session } from '@/lib/session';
import { useRoomStore } from '@/store/room.store';
import { sendToRoom } from './send-to-room';

const LUCKY = 'emojis/lucky/';
const DICE = ['emojis/lucky/dice', 'emojis/dice/dice_roll', 'emojis/dice/dice_purple_static'];

/** In games, dice stay no longer than other emojis. */
const durationOf = (key: string, isInGame: boolean): number => {
  // Checked before the prefix, because 'emojis/lucky/dice' has both. In a game it falls through to
  // 3700.
  if (DICE.includes(key) && !isInGame) return 4200;
  return key.startsWith(LUCKY) ? 3700 : 3500;
};

let hideTimer: ReturnType<typeof setTimeout> | undefined;

/** Shows an emoji on the user's own seat, for everybody in the room. */
export function reactWithEmoji(emojiKey: string, isInGame = false): void {
  const userId = session.userId();
  const { setSeatReaction, roomSessionId } = useRoomStore.getState();
  if (userId) {
    setSeatReaction(userId, emojiKey);
    const hide = () => {
      // The user may have changed rooms meanwhile.
      if (useRoomStore.getState().roomSessionId === roomSessionId) setSeatReaction(userId, '');
    };
    // Otherwise the previous emoji's timer would cut this one short.
    clearTimeout(hideTimer);
    hideTimer = setTimeout(hide, durationOf(emojiKey, isInGame));
  }
  // 'emojis/lucky/dice' is sent as kind 'dice'.
  sendToRoom(
    emojiKey.startsWith(LUCKY)
      ? { type: 'LUCKY_EMOJI', userId, kind: emojiKey.slice(LUCKY.length) }
      : { type: 'EMOJI_REACTION', userId, emojiKey },
  );
}
