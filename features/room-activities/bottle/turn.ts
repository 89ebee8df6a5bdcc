// The current step of the game, and its texts.

import { formatNumber } from '@/lib/formatters';
import i18n, { t } from '@/lib/i18n/i18n';
import type { BottleState } from '@/shared/wire/room-activity';

/**
 * The bottle spins, the person it points to chooses truth or dare, answers on the microphone, the others react, and a
 * reward is paid.
 */
export type TurnStep = 'idle' | 'spinning' | 'choosing' | 'on_mic' | 'reacting' | 'settled';

/** No event announces the choice: it starts when the bottle stops. */
export const stepOf = ({ phase }: BottleState, isSpinning: boolean): TurnStep =>
  phase === 'spinning' || phase === 'choosing' ? (isSpinning ? 'spinning' : 'choosing') : (phase ?? 'idle');

export const secondsLeft = (deadlineMs: number | null, now: number): number | null =>
  deadlineMs ? Math.max(0, Math.ceil((deadlineMs - now) / 1000)) : null;

export function promptText({ promptType, promptId }: BottleState): string | null {
  if (!promptType || !promptId) return null;
  const key = `bottle:prompts.${promptType}.${promptId}`;
  return i18n.exists(key) ? t(key) : promptId;
}

export function settledText({ phase, lastSettled }: BottleState): string | null {
  if (phase !== 'settled' || !lastSettled) return null;
  const { rewardGold, reasonCode } = lastSettled;
  if (rewardGold > 0) return t('bottle:settle_ok', { amount: formatNumber(rewardGold) });
  const key = `bottle:settle_${reasonCode}`;
  // The text for "ok" names an amount, and here there is none.
  return reasonCode !== 'ok' && i18n.exists(key) ? t(key) : t('bottle:settle_no_reward');
}
