// Emoji reactions on seats. Some roll for a moment before they show their result.
import { t } from '@/lib/i18n/i18n';
import { luckyNumberKey } from '@/shared/lucky-number';
import { useRoomStore } from '@/store/room.store';
import { say } from './chat-effects';
import type { Scene, SideEffects } from './scene';

/**
 * A reaction with an outcome is visible for 1200 + 2500 = 3700 ms, and a plain emoji for 3500 ms.
 */
const ROLLING_MS = 1200;
const OUTCOME_MS = 2500;
const EMOJI_MS = 3500;

/**
 * Holds at most one pending step for each user. The map outlives a visit to a room, which is why
 * `next` asks `isCurrent` before it runs a step.
 */
const timers = new Map<string, ReturnType<typeof setTimeout>>();

const show = (userId: string, key: string) => useRoomStore.getState().setSeatReaction(userId, key);

/** Schedules the next step of a user's reaction. A newer reaction cancels it. */
function next(userId: string, ms: number, { isCurrent }: Scene, step: () => void): void {
  clearTimeout(timers.get(userId));
  timers.set(
    userId,
    setTimeout(() => {
      // The entry must go before the step runs, because the step may call `next` for the same
      // user. Deleting afterwards would drop the new timer from the map, and a newer reaction
      // could no longer cancel it.
      timers.delete(userId);
      if (isCurrent()) step();
    }, ms),
  );
}

const nameOf = (userId: string, userName: string | undefined, { myUserId }: Scene) =>
  userName || (userId === myUserId ? 'You' : 'Someone');

interface Reaction {
  userId?: string;
  userName?: string;
  emojiKey?: string;
  outcomeFace?: string | number;
  outcomeEmojiKey?: string;
}

interface LuckyResult {
  userId?: string;
  userName?: string;
  kind?: string;
  result?: string | number;
  outcomeEmojiKey?: string;
  nonce?: string | number;
}

const rejected: SideEffects[string] = ({ message }: { message?: string }, { event, myUserId, services }) => {
  // An empty key clears the reaction on the user's own seat. This happens even if the server gives
  // no reason, in which case no dialog appears.
  if (myUserId) show(myUserId, '');
  const reason = message ?? (event as { message?: string }).message;
  if (reason) services.showDialog(t('rooms:actionNotAllowedTitle'), reason);
};

export const reactionEffects: SideEffects = {
  EMOJI_REJECTED: rejected,
  LUCKY_EMOJI_REJECTED: rejected,

  EMOJI_REACTION({ userId, userName, emojiKey, outcomeFace, outcomeEmojiKey }: Reaction, scene) {
    if (!userId || !emojiKey) return;
    show(userId, emojiKey);
    // A roll needs both the face and its emoji. With either one missing, the emoji is shown as a
    // plain reaction and no line is added to the chat.
    if (!outcomeFace || !outcomeEmojiKey) {
      next(userId, EMOJI_MS, scene, () => show(userId, ''));
      return;
    }
    next(userId, ROLLING_MS, scene, () => {
      show(userId, outcomeEmojiKey);
      next(userId, OUTCOME_MS, scene, () => show(userId, ''));
    });
    // This line is added at once, while the emoji is still rolling. `LUCKY_EMOJI_RESULT` holds its
    // line back until the outcome is shown.
    say({
      id: `dice-${scene.services.now()}-${userId}-${outcomeFace}`,
      userId,
      userName: nameOf(userId, userName, scene),
      text: `🎲 rolled a ${outcomeFace}!`,
      isSystem: true,
    });
  },

  LUCKY_EMOJI_RESULT({ userId, userName, kind, result, outcomeEmojiKey, nonce }: LuckyResult, scene) {
    if (!userId || !kind) return;
    show(userId, `emojis/lucky/${kind}`);
    // For the kind `number`, the key is derived from the result: 7 gives `lucky-number:7`. Other
    // kinds bring their own key. If there is none, the rolling picture stays until the last step
    // clears it.
    next(userId, ROLLING_MS, scene, () => {
      const outcome = kind === 'number' ? luckyNumberKey(Number(result)) : outcomeEmojiKey;
      if (outcome) show(userId, outcome);
      next(userId, OUTCOME_MS, scene, () => show(userId, ''));
      say({
        id: `lucky-${nonce ?? scene.services.now()}-${userId}`,
        userId,
        userName: nameOf(userId, userName, scene),
        text: String(result),
        isLuckyResult: true,
        luckyKind: kind,
        luckyResult: String(result),
        luckyOutcomeEmojiKey: outcome,
      });
    });
  },
};
