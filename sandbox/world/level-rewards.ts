// Rewards for the milestones of both level tracks, blue (gifts sent) and pink (gifts received): gold, permanent
// cosmetics, and trials in between.
import { TRACK_REWARDS } from '@/shared/level-rewards';
import { levelStart } from '@/shared/levels';
import type { LevelCosmetic, LevelReward, LevelTrack, LevelTrial } from '@/shared/wire/progression';

/** A row of the cosmetics' table. Without a price, it can't be bought. */
type Row = [key: string, name: string, gold: null];

/** Chat bubbles for levels that bring no ride. */
const BUBBLES: Record<LevelTrack, Record<number, string>> = {
  blue: { 30: 'Forest Leaves', 60: 'Crimson Rose' },
  pink: { 30: 'Lavender Heart', 60: 'Golden Romance' },
};

const TRACKS: LevelTrack[] = ['blue', 'pink'];
/** The track's name in keys of cosmetics. */
const keyWord = { blue: 'gifter', pink: 'performer' } as const;

const nameOfFile = (path: string) => path.split('/').at(-1)!.replace('.svga', '');
const frameKey = (track: LevelTrack, level: number): string | undefined => {
  const frame = TRACK_REWARDS[track].frames[level];
  return frame && nameOfFile(frame);
};
const rideKey = (track: LevelTrack, level: number): string | undefined =>
  TRACK_REWARDS[track].rides[level] && `${keyWord[track]}_${level}_ride`;

const rowsOf = (list: (track: LevelTrack) => [string, string][]): Row[] =>
  TRACKS.flatMap((track) => list(track).map(([key, name]): Row => [key, name, null]));

export const LEVEL_FRAMES = rowsOf((track) =>
  Object.entries(TRACK_REWARDS[track].frames).map(([level, frame]) => [
    nameOfFile(frame),
    `Lv.${level} ${TRACK_REWARDS[track].word} Frame`,
  ]),
);
export const LEVEL_RIDES = rowsOf((track) =>
  Object.entries(TRACK_REWARDS[track].rides).map(([level, { title }]) => [
    rideKey(track, Number(level))!,
    title,
  ]),
);
export const LEVEL_BUBBLES = rowsOf((track) =>
  Object.entries(BUBBLES[track]).map(([level, name]) => [`${keyWord[track]}_${level}_bubble`, name]),
);

/** The permanent cosmetics of a milestone. */
export function milestoneCosmetics(
  track: LevelTrack,
  level: number,
): { type: string; key: string; name: string }[] {
  const rows = [...LEVEL_FRAMES, ...LEVEL_RIDES, ...LEVEL_BUBBLES];
  const kinds = {
    frame: frameKey(track, level),
    ride: rideKey(track, level),
    bubble: `${keyWord[track]}_${level}_bubble`,
  };
  return Object.entries(kinds).flatMap(([type, key]) => {
    const row = rows.find(([known]) => known === key);
    return row ? [{ type, key: row[0], name: row[1] }] : [];
  });
}

const TRIAL_DAYS = 3;

/** Levels 15, 25, 35… bring a trial: in turn the next frame, the next ride, a custom id, a VIP and an SVIP rank. */
function trialOf(track: LevelTrack, level: number): LevelTrial | null {
  const turn = (level - 15) / 10;
  if (level % 10 === 0 || turn < 0) return null;
  const lent = (slot: string, key: string, label: string): LevelTrial => ({
    type: 'cosmetic',
    label,
    days: TRIAL_DAYS,
    cosmetic: { slot, key },
  });
  const next = level + 5;
  const tier = 1 + Math.floor(turn / 5);
  switch (turn % 5) {
    case 0:
      return lent('frame', frameKey(track, next)!, `Lv.${next} Frame`);
    case 1: {
      const from = [next, next + 10].find((one) => rideKey(track, one));
      return from
        ? lent('ride', rideKey(track, from)!, TRACK_REWARDS[track].rides[from]!.title)
        : lent('frame', frameKey(track, next)!, `Lv.${next} Frame`);
    }
    case 2:
      return { type: 'customId', label: '6-Digit ID', days: 7 };
    case 3:
      return { type: 'vip', label: `VIP ${tier}`, days: TRIAL_DAYS };
    default:
      return { type: 'svip', label: `SVIP ${tier + 1}`, days: TRIAL_DAYS };
  }
}

/** A twentieth of the experience that the last five levels take. */
const goldOf = (level: number) =>
  Math.round((levelStart(level) - levelStart(Math.max(1, level - 5))) / 2_000) * 100;

export function rewardOf(track: LevelTrack, level: number): LevelReward {
  const trial = trialOf(track, level);
  const cosmetics = milestoneCosmetics(track, level).map(
    ({ type, key, name }): LevelCosmetic => ({
      slot: type,
      name,
      key,
      ...(type === 'bubble' && { bubbleStyleId: key }),
    }),
  );
  return { level, bonusCoins: goldOf(level), cosmetics, trials: trial ? [trial] : [] };
}
