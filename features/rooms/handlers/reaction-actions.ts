// The speaker button, and the emojis that appear on the own seat.
import { reduceAudioControlState } from '@/features/voice/audio-control';
import { useRoomStore } from '@/store/room.store';
import type { LatestInteractions } from './interaction-params';

export type ReactionHandlers = ReturnType<typeof createReactionActions>;

const LUCKY = 'emojis/lucky/';
const DICE = ['emojis/lucky/dice', 'emojis/dice/dice_roll', 'emojis/dice/dice_purple_static'];

const shownFor = (key: string): number => {
  // The dice must come before the prefix: 'emojis/lucky/dice' would otherwise get 3700.
  if (DICE.includes(key)) return 4200;
  return key.startsWith(LUCKY) ? 3700 : 3500;
};

export function createReactionActions(latest: LatestInteractions) {
  return {
    handleToggleSpeaker(): void {
      const { isSpeakerMuted, isMicMuted, sendRoomMessage } = useRoomStore.getState();
      const isMicOn = !isMicMuted;
      // The reducer wants the state of the microphone too, but only the new state of the speaker
      // is used here.
      const { isSpeakerOn } = reduceAudioControlState(
        { isSpeakerOn: !isSpeakerMuted, isMicOn, micIntentOn: isMicOn },
        { type: 'TOGGLE_SPEAKER' },
      );
      latest.current.setSpeakerMuted(!isSpeakerOn);
      // The store may hold no sender, and then only the local setting changes.
      sendRoomMessage?.({ type: 'SPEAKER_STATE', isMuted: !isSpeakerOn });
    },

    handleSelectReactionEmoji(emojiKey: string): void {
      const { myUserId, setEmojiPickerVisible, ownEmojiReactionTimerRef: timer, send } = latest.current;
      setEmojiPickerVisible(false);
      if (myUserId) {
        latest.current.setSeatReaction(myUserId, emojiKey);
        // A second emoji within the time of the first would otherwise be wiped by the older timer.
        if (timer.current) clearTimeout(timer.current);
        timer.current = setTimeout(() => {
          timer.current = null;
          // Read again when the timer fires, so that the setter of the latest render is used.
          latest.current.setSeatReaction(myUserId, '');
        }, shownFor(emojiKey));
      }
      // Sent even without a user id, when nothing is shown on a seat.
      send(
        emojiKey.startsWith(LUCKY)
          ? { type: 'LUCKY_EMOJI', userId: myUserId, kind: emojiKey.slice(LUCKY.length) }
          : { type: 'EMOJI_REACTION', userId: myUserId, emojiKey },
      );
    },
  };
}
