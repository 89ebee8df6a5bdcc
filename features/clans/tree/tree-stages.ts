// What the wishing tree looks like at each stage, and the values that its card shows.

import { listOf } from '@/lib/api/json';
import { msToIndiaMidnight, msToIndiaWeekEnd } from '@/lib/time/india-time';
import type { WishingTree } from '@/shared/wire/family';
import { DAYS_FOR_REWARD, TREE_REWARDS } from '@/shared/wishing-tree';
import { hues } from '@/ui/theme';

const LOOKS = [
  {
    title: 'Sprout of Hope',
    subtitle: 'Planting the seeds of family unity',
    badge: [hues.green[400], hues.green[500]],
    aura: ['rgba(74, 222, 128, 0.28)', 'rgba(34, 197, 94, 0.08)', 'transparent'],
    spark: 'rgba(187, 247, 208, 0.85)',
  },
  {
    title: 'Verdant Sapling',
    subtitle: 'Reaching for the morning sun',
    badge: [hues.sky[400], hues.sky[600]],
    aura: ['rgba(56, 189, 248, 0.30)', 'rgba(14, 165, 233, 0.08)', 'transparent'],
    spark: 'rgba(186, 230, 253, 0.85)',
  },
  {
    title: 'Luminous Blossom',
    subtitle: 'Radiating celestial starlight',
    badge: [hues.purple[400], hues.purple[600]],
    aura: ['rgba(192, 132, 252, 0.35)', 'rgba(147, 51, 234, 0.10)', 'transparent'],
    spark: 'rgba(233, 213, 255, 0.9)',
  },
  {
    title: 'Golden Sakura',
    subtitle: 'Sacred sanctuary of eternal blessing',
    badge: [hues.amber[500], hues.amber[600]],
    aura: ['rgba(245, 158, 11, 0.38)', 'rgba(217, 119, 6, 0.12)', 'transparent'],
    spark: 'rgba(254, 240, 138, 0.95)',
  },
  {
    title: 'Divine Tree of Wishes',
    subtitle: 'Grand celestial majesty at full bloom',
    badge: [hues.yellow[300], hues.amber[500]],
    aura: ['rgba(253, 224, 71, 0.45)', 'rgba(245, 158, 11, 0.18)', 'transparent'],
    spark: hues.yellow[200],
  },
] as const;

export const TREE_STAGES = LOOKS.map((look, index) => ({ ...look, ...TREE_REWARDS[index]! }));

const PICTURES = [
  require('@/assets/games/fruit_lucky77/spine/tree/tree_stage_1.png'),
  require('@/assets/games/fruit_lucky77/spine/tree/tree_stage_2.png'),
  require('@/assets/games/fruit_lucky77/spine/tree/tree_stage_3.png'),
  require('@/assets/games/fruit_lucky77/spine/tree/tree_stage_4.png'),
  require('@/assets/games/fruit_lucky77/spine/tree/tree_stage_5.png'),
];

export const treePicture = (stage: number) =>
  PICTURES[stage - 1] ?? require('@/assets/games/fruit_lucky77/spine/tree/tree.png');

const USUAL_GOLD = 50;
const USUAL_TRIAL_DAYS = 3;

export function readTree(tree: WishingTree) {
  const stage = tree.stage || 1;
  const row = TREE_STAGES[stage - 1] ?? TREE_STAGES[0]!;
  const exp = tree.exp ?? 0;
  const next = tree.nextStageExp || null;
  const days = wateringDays(tree);
  const [claimStage] = listOf(tree.claimableStages);
  return {
    stage,
    row,
    exp,
    next,
    progress: next ? Math.min(1, Math.max(0, exp / next)) : 1,
    days,
    claimStage,
    trialDays: (claimStage && TREE_STAGES[claimStage - 1]?.trialDays) || USUAL_TRIAL_DAYS,
    /** There is a reward, but the user has watered the tree on too few days. */
    isLocked: !claimStage && days < DAYS_FOR_REWARD && stage >= 2,
    dailyGold: tree.dailyGold ?? (tree.stage ? row.dailyGold : USUAL_GOLD),
  };
}

/** Tomorrow's gold for watering, unless the tree reaches its next stage first. A new tree starts every Monday. */
export function goldTomorrowAt(stage: number, now: number): number {
  const isSunday = msToIndiaWeekEnd(now) === msToIndiaMidnight(now);
  return TREE_STAGES[isSunday ? 0 : stage - 1]?.dailyGold ?? 0;
}

export const wateringDays = ({ myWateringDays, myDaysThisWeek }: WishingTree): number =>
  myWateringDays ?? myDaysThisWeek ?? 0;

/** "+12.5k 🪙" */
export const rewardLabel = (gold: number): string => (gold >= 1_000 ? `+${gold / 1_000}k 🪙` : `+${gold} 🪙`);

/** The text `waterSuccess` says "+50 Gold", so it is only shown for that amount. */
export const isUsualGold = (gold: number): boolean => gold === USUAL_GOLD;
