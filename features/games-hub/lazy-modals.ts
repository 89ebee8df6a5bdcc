// Everything that the games tab can open. The code of each loads when it is first opened.
import type { ComponentType } from 'react';
import { onDemand } from '@/ui/on-demand';
import type { LuckyGameId } from './tab/lists';

/**
 * The props that all lucky games have in common, so that the games tab can render whichever was
 * chosen in the same way.
 */
interface LuckyGameProps {
  visible: boolean;
  walletCoins?: number;
  onClose: () => void;
}

/**
 * Typed as a `Record`, so the compiler rejects a new `LuckyGameId` without an entry here. `greedy`
 * and `hotgreedy` take different exports from the same module.
 */
export const luckyGames: Record<LuckyGameId, ComponentType<LuckyGameProps>> = {
  greedy: onDemand(() =>
    import('@/features/minigames/greedy-game-modal').then((code) => code.GreedyGameModal),
  ),
  hotgreedy: onDemand(() =>
    import('@/features/minigames/greedy-game-modal').then((code) => code.HotGreedyGameModal),
  ),
  luckyfruit: onDemand(() =>
    import('@/features/minigames/fruit-slot-modal').then((code) => code.FruitSlotModal),
  ),
  spin77: onDemand(() =>
    import('@/features/minigames/fruit-lucky-77-modal').then((code) => code.FruitLucky77Modal),
  ),
  mysterybox: onDemand(() =>
    import('@/features/mystery-box/mystery-box-modal').then((code) => code.MysteryBoxModal),
  ),
  gemcascade: onDemand(() =>
    import('@/features/gem-cascade/gem-cascade-modal').then((code) => code.GemCascadeModal),
  ),
  crashrocket: onDemand(() =>
    import('@/features/crash-rocket/crash-rocket-modal').then((code) => code.CrashRocketModal),
  ),
};

/** Searches for opponents. */
export const MatchLauncher = onDemand(() =>
  import('@/features/matching/game-match-launch-modal').then((code) => code.GameMatchLaunchModal),
);

/**
 * Like the others, created once at module level. Calling `onDemand` during a render could produce
 * a new component type each time, and React would then remount the modal and lose its state.
 */
export const CasualLeaderboard = onDemand(() =>
  import('./game-leaderboard-modal').then((code) => code.GameLeaderboardModal),
);
export const LuckyLeaderboard = onDemand(() =>
  import('./lucky-leaderboard-modal').then((code) => code.LuckyLeaderboardModal),
);
