import { showAppToast } from '@/lib/alert';
import { t } from '@/lib/i18n/i18n';
import { session } from '@/lib/session';
import { useRoomStore } from '@/store/room.store';
import { sendToRoom } from './send-to-room';

const LUCKY = 'emojis/lucky/';
const DICE = ['emojis/lucky/dice', 'emojis/dice/dice_roll', 'emojis/dice/dice_purple_static'];

const durationOf = (key: string): number => {
  if (DICE.includes(key)) return 4200;
  return key.startsWith(LUCKY) ? 3700 : 3500;
};

let hideTimer: ReturnType<typeof setTimeout> | undefined;

/** Shows an emoji on the user's own seat, for everybody in the room. Dice and lucky emojis also appear in the chat. */
export function reactWithEmoji(emojiKey: string): void {
  const userId = session.userId();
  const { setSeatReaction, roomSessionId, isSeated } = useRoomStore.getState();
  if (!isSeated && !emojiKey.startsWith(LUCKY) && !DICE.includes(emojiKey))
    showAppToast(t('rooms:reactionUnseenTitle'), t('rooms:reactionUnseenBody'));
  if (userId) {
    setSeatReaction(userId, emojiKey);
    clearTimeout(hideTimer);
    hideTimer = setTimeout(() => {
      if (useRoomStore.getState().roomSessionId === roomSessionId) setSeatReaction(userId, '');
    }, durationOf(emojiKey));
  }
  sendToRoom(
    emojiKey.startsWith(LUCKY)
      ? { type: 'LUCKY_EMOJI', userId, kind: emojiKey.slice(LUCKY.length) }
      : { type: 'EMOJI_REACTION', userId, emojiKey },
  );
}
