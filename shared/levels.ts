// How much experience each of the 180 levels takes, on both tracks.
import type { Progression } from './wire/progression';

export const MAX_LEVEL = 180;

/** Experience from the start of level 1 to the start of level 2, 3, … up to the highest. */
export function generateDefaultThresholds(highest = MAX_LEVEL): number[] {
  const thresholds: number[] = [];
  let sum = 0;
  for (let level = 1; level < highest; level++) {
    sum += Math.round(6000 * level ** 1.4 * Math.exp(level / 30));
    thresholds.push(sum);
  }
  return thresholds;
}

export const DEFAULT_THRESHOLDS: readonly number[] = generateDefaultThresholds();

/** The experience at which a level begins. */
export const levelStart = (level: number): number => DEFAULT_THRESHOLDS[level - 2] ?? 0;

export function levelAt(experience: number): number {
  const next = DEFAULT_THRESHOLDS.findIndex((threshold) => threshold > experience);
  return next < 0 ? MAX_LEVEL : next + 1;
}

export interface NormalizedProgression {
  currentLevel: number;
  /** Experience inside the level. */
  currentXP: number;
  currentTierFloor: number;
  /** Null at the highest level. */
  nextTierCeil: number | null;
  /** Experience from the beginning to the end of the level. 0 at the highest level. */
  nextLevelThreshold: number;
  remainingXP: number;
  progressRatio: number;
  isMaxLevel: boolean;
  nextLevel: number | null;
  claimedMilestones: string[];
}

const wholeNumber = (value: unknown): number => {
  const number = Math.floor(Number(value));
  return Number.isFinite(number) ? number : 0;
};

/** Reads one track from the server's record. Missing values count as the beginning of level 1. */
export function selectNormalizedProgression(
  record: Partial<Progression> | null | undefined,
  track: string,
): NormalizedProgression {
  const [level, progress] =
    track === 'gifter'
      ? [record?.blueLevel, record?.blueLevelProgress]
      : [record?.pinkLevel, record?.pinkLevelProgress];
  const currentLevel = Math.min(MAX_LEVEL, Math.max(1, wholeNumber(level)));
  const currentXP = Math.max(0, wholeNumber(progress));
  const claimed: unknown = record?.claimedMilestones;
  const common = {
    currentLevel,
    currentXP,
    currentTierFloor: levelStart(currentLevel),
    claimedMilestones: Array.isArray(claimed)
      ? claimed.filter((key): key is string => typeof key === 'string')
      : [],
  };
  if (currentLevel === MAX_LEVEL)
    return {
      ...common,
      nextTierCeil: null,
      nextLevelThreshold: 0,
      remainingXP: 0,
      progressRatio: 1,
      isMaxLevel: true,
      nextLevel: null,
    };
  const nextTierCeil = levelStart(currentLevel + 1);
  const span = nextTierCeil - common.currentTierFloor;
  return {
    ...common,
    nextTierCeil,
    nextLevelThreshold: span,
    remainingXP: Math.max(0, span - currentXP),
    progressRatio: Math.min(1, currentXP / span),
    isMaxLevel: false,
    nextLevel: currentLevel + 1,
  };
}
