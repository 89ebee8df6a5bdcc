import type { HunterOpenedEvent } from '@/shared/wire/room-activity';

export interface ChestOutcome {
  /** The gold that this user has won. */
  reward: number;
  isOwner: boolean;
  banner: 'withheld' | 'reward' | 'notice';
}

export function outcomeOf(event: HunterOpenedEvent | null): ChestOutcome {
  const reward = event?.reward ?? event?.myAmount ?? 0;
  const isWithheld = event?.withheldReason === 'device_limit';
  return {
    reward,
    isOwner: Boolean(event?.isOwner),
    banner: isWithheld ? 'withheld' : reward > 0 ? 'reward' : 'notice',
  };
}

/** The next number while the reward counts up. A large reward takes about twenty steps. */
export const countUp = (shown: number, reward: number): number =>
  Math.min(reward, shown + Math.max(1, Math.floor(reward / 20)));
