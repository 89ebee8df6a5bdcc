// Describes the perks of each rank. Only `getResolvedPerks` tells what a user may really do.
import { formatNumber, groupAmounts } from '@/lib/amounts';
import { ARISTOCRACY_RANK_NAMES } from '@/shared/aristocracy-ranks';
import { type Ladder, RANK_PERKS, type RankTrack, tiersOf, valueAt } from '@/shared/rank-perks';
import type { IconName } from '@/ui/icon';

/**
 * Passed on so that users of the perks, such as the coronation board, can import the names from
 * here.
 */
export { ARISTOCRACY_RANK_NAMES };

/**
 * Has to agree with the step tables below: `followLimit` and `bookmarks` have a step for every
 * tier up to 6 and 10.
 */
export const HIGHEST_TIER = { vip: 6, svip: 10 } as const;

export type PerkTrack = RankTrack;

/** Everything except "svip" means the Royal Patent. Some callers say "aristocracy", others "vip". */
export const perkTrackOf = (track: string): PerkTrack => (track === 'svip' ? 'svip' : 'vip');

/**
 * A number without a name gives "Rank" and the number instead of undefined.
 */
export const rankNameOf = (rank: number): string => ARISTOCRACY_RANK_NAMES[rank] ?? `Rank ${rank}`;

/** "SVIP 5", or the name of a rank. */
export const tierNameOf = (track: string, tier: number): string =>
  track === 'svip' ? `SVIP ${tier}` : rankNameOf(tier);

/**
 * `PerkCategory` is derived from this list, so a category added here fails the type check until
 * `PERK_CATEGORY_LABEL` has a text for it.
 */
export const PERK_CATEGORY_ORDER = ['style', 'limits', 'privacy', 'room', 'protection'] as const;

export type PerkCategory = (typeof PERK_CATEGORY_ORDER)[number];

export const PERK_CATEGORY_LABEL: Record<PerkCategory, string> = {
  style: 'Style & Identity',
  limits: 'Limits & Gifts',
  privacy: 'Privacy',
  room: 'Room Customization',
  protection: 'Protection',
};

/**
 * One perk with its texts for both tracks. The inherited `vip` and `svip` tables are sparse: a key
 * is a tier where the perk starts or improves, and its text holds until the next key. So `{ 2:
 * 'Your choice' }` applies from tier 2 upwards, and an empty table means that the track lacks the
 * perk.
 */
export interface PerkDefinition extends Ladder<string> {
  /**
   * Must be unique. Other code picks out perks by this key, such as `cardsAt` for the cosmetics
   * and the privilege card for its editors, so a renamed key has to change there too.
   */
  key: string;
  short: string;
  category: PerkCategory;
  icon: IconName;
  /** The first colour is also used for the icon. */
  tint: readonly [string, string];
  label: string;
  /** Whether the perk works at present. */
  live: boolean;
}

/**
 * Keeps the entries of `PERKS` short and marks each as live. `key`, `short` and `label` are all
 * strings, so the compiler won't notice if two of them are swapped.
 */
const perk = (
  category: PerkCategory,
  key: string,
  short: string,
  label: string,
  icon: IconName,
  tint: readonly [string, string],
  { vip, svip }: Ladder<string>,
): PerkDefinition => ({ key, short, category, icon, tint, label, live: true, vip, svip });

/** Turns the values of a perk into texts. */
function describeSteps<T>(
  { vip, svip }: Ladder<T>,
  say: (value: T) => string = () => 'Included',
): Ladder<string> {
  // Changes the values but keeps the exact tiers, which `changesAt` relies on to find the steps.
  // With the wording of `idDiscount`, `{ 1: 10 }` becomes `{ 1: '10% off IDs' }`. The tiers pass
  // through as strings, which makes no difference for property access.
  const inWords = (steps: Readonly<Record<number, T>>) =>
    Object.fromEntries(Object.entries(steps).map(([tier, value]) => [tier, say(value)]));
  return { vip: inWords(vip), svip: inWords(svip) };
}

/**
 * This table and the next one are built apart because `customId` merges them. In that merge, later
 * entries win: a free ID replaces a discount at the same tier, and the pick of a 6-char ID, at
 * tier 3 of `vip` and 5 of `svip`, replaces both.
 */
const idDiscount = describeSteps(RANK_PERKS.idDiscount, (percent) => `${percent}% off IDs`);
const freeIds = describeSteps(RANK_PERKS.freeId, (digits) => `Free ${digits}-char ID`);

/**
 * The order counts, since `cardsAt` sorts by group alone and leaves perks of the same group in
 * this order. Many values come from `RANK_PERKS`, but those of `followLimit`, `bookmarks` and the
 * privacy perks are written out here, as are the picks of `customId`. They don't follow a change
 * in `RANK_PERKS`.
 */
export const PERKS: readonly PerkDefinition[] = [
  perk(
    'style',
    'cosmetics',
    'Cosmetics',
    'Frame, Ride, Chat Bubble & Badge',
    'star-circle',
    ['#ffd86f', '#f59e0b'],
    describeSteps(RANK_PERKS.cosmetics),
  ),
  perk(
    'style',
    'customTitle',
    'Custom Title',
    'Custom title',
    'card-text-outline',
    ['#ffb347', '#ff7e29'],
    describeSteps(RANK_PERKS.customTitle, ({ letters, look }) => `${letters} letters, ${look}`),
  ),
  perk(
    'style',
    'colorNickname',
    'Color Name',
    'Colorful nickname',
    'palette',
    ['#ff6ec7', '#7873f5'],
    describeSteps(RANK_PERKS.colorNickname),
  ),
  perk(
    'style',
    'customFrame',
    'Custom Frame',
    'Custom frame with your name',
    'image-frame',
    ['#ffd86f', '#f59e0b'],
    describeSteps(RANK_PERKS.customFrame, () => 'Your name on the frame'),
  ),
  perk(
    'style',
    'animatedAvatar',
    'Animated DP',
    'Animated profile picture',
    'face-man-shimmer',
    ['#5ee7df', '#3a7bd5'],
    describeSteps(RANK_PERKS.animatedAvatar),
  ),
  perk('style', 'customId', 'Custom ID', 'Custom ID', 'card-account-details-star', ['#fddb92', '#d1913c'], {
    vip: { ...idDiscount.vip, ...freeIds.vip, 3: 'Pick a 6-char ID' },
    svip: { ...idDiscount.svip, ...freeIds.svip, 5: 'Pick a 6-char ID' },
  }),
  perk(
    'limits',
    'dailyGold',
    'Daily Gold',
    'Daily free Gold',
    'treasure-chest',
    ['#ffe259', '#ffa751'],
    describeSteps(RANK_PERKS.dailyGold, formatNumber),
  ),
  perk(
    'limits',
    'followLimit',
    'Follow Limit',
    'Follow & friends limit',
    'account-multiple-plus',
    ['#74ebd5', '#2dbf8f'],
    {
      vip: { 1: '700', 2: '900', 3: '1,200', 4: '1,600', 5: '2,000', 6: '3,000' },
      svip: {
        1: '700',
        2: '850',
        3: '1,000',
        4: '1,200',
        5: '1,400',
        6: '1,700',
        7: '2,000',
        8: '2,400',
        9: '2,800',
        10: '3,500',
      },
    },
  ),
  perk(
    'limits',
    'bookmarks',
    'Bookmarks',
    'Extra room bookmarks',
    'bookmark-multiple',
    ['#f093fb', '#f5576c'],
    {
      vip: { 1: '+25', 2: '+50', 3: '+75', 4: '+100', 5: '+125', 6: '+150' },
      svip: {
        1: '+25',
        2: '+40',
        3: '+55',
        4: '+70',
        5: '+85',
        6: '+100',
        7: '+115',
        8: '+130',
        9: '+145',
        10: '+170',
      },
    },
  ),
  perk('privacy', 'hideLastOnline', 'Hide Last Seen', 'Hide last online', 'eye-off', ['#a1c4fd', '#6a82fb'], {
    vip: { 2: 'Your choice' },
    svip: { 2: 'Your choice' },
  }),
  perk(
    'privacy',
    'hideCountry',
    'Hide Country',
    'Hide country (shows UNKNOWN)',
    'earth-off',
    ['#84fab0', '#37b4a0'],
    { vip: { 3: 'Your choice' }, svip: { 4: 'Your choice' } },
  ),
  perk('privacy', 'anonymous', 'Anonymous', 'Anonymous mode', 'incognito', ['#c3a6e8', '#6f4a8e'], {
    vip: { 5: 'Included' },
    svip: { 9: 'Included' },
  }),
  perk(
    'room',
    'customRoomTheme',
    'Room Theme',
    'Custom room theme',
    'wallpaper',
    ['#fbc2eb', '#a18cd1'],
    describeSteps(RANK_PERKS.customRoomTheme, () => 'Your own image'),
  ),
  perk(
    'room',
    'animatedRoomTheme',
    'Live Theme',
    'Animated room theme',
    'movie-open-play',
    ['#fa709a', '#fee140'],
    describeSteps(RANK_PERKS.animatedRoomTheme, () => 'Your video loop'),
  ),
  perk(
    'protection',
    'muteImmunity',
    'Mute Shield',
    'Mute immunity',
    'microphone-off',
    ['#43e97b', '#18a85b'],
    describeSteps(RANK_PERKS.muteImmunity, () => 'All rooms'),
  ),
  perk(
    'protection',
    'chatBanProtection',
    'Chat-Ban Shield',
    'Chat-ban protection',
    'message-lock',
    ['#4facfe', '#2563eb'],
    describeSteps(RANK_PERKS.chatBanProtection, (reach) => reach),
  ),
  perk(
    'protection',
    'kickImmunity',
    'Anti-Kick',
    'Anti-kick & anti-unseat',
    'shield-crown',
    ['#f6d365', '#e67e22'],
    describeSteps(RANK_PERKS.kickImmunity, () => 'Absolute'),
  ),
];

/** Whether the perk starts or improves at this tier. */
export const changesAt = (perkDefinition: PerkDefinition, track: string, tier: number): boolean =>
  Object.hasOwn(perkDefinition[perkTrackOf(track)], tier);

/**
 * A perk narrowed down to one tier: a single value takes the place of the two tables.
 */
export interface TierPerkRow extends Omit<PerkDefinition, 'vip' | 'svip'> {
  /** Null if the tier doesn't have the perk. */
  value: string | null;
  /**
   * The first tier with the perk, even if it lies above the requested one. For `hideCountry` at
   * tier 2 of `vip`, `value` is null and this is 3.
   */
  unlockRank: number;
}

/** Every perk of a track at one tier. `liveKeys` names those that work at present. Nobody calls it yet. */
export const getTierPerks = (track: PerkTrack, tier: number, liveKeys?: readonly string[]): TierPerkRow[] =>
  PERKS.flatMap(({ vip, svip, ...rest }) => {
    // Looks the track up directly, without `perkTrackOf`, so the name has to be exactly "vip" or
    // "svip".
    const steps = { vip, svip }[track];
    // Counts on `tiersOf` to list the lowest tier first. An empty table gives undefined, and the
    // empty array then drops the perk from the result.
    const [unlockRank] = tiersOf(steps);
    if (unlockRank === undefined) return [];
    // If given, `liveKeys` replaces the perk's own flag completely. An empty array therefore marks
    // every perk as not live, while leaving it out keeps the flags.
    const live = liveKeys ? liveKeys.includes(rest.key) : rest.live;
    return [{ ...rest, live, value: valueAt(steps, tier) ?? null, unlockRank }];
  });

/**
 * Compares a perk with two tiers: the one being looked at and the user's own. `hideCountry` starts
 * at SVIP 4, so with SVIP 5 selected and an active SVIP 3, it is unlocked at the selected tier,
 * but neither new, improved nor owned.
 */
export interface PerkResolution {
  baseUnlockTier: number;
  isUnlockedAtSelected: boolean;
  /**
   * True at exactly the first tier. `isUpgradeAtSelected` is true there as well, because the first
   * tier is itself a key of the table, so code that tells a start from an improvement needs both
   * fields.
   */
  isNewlyUnlockedAtSelected: boolean;
  /** The perk starts or improves at this tier. */
  isUpgradeAtSelected: boolean;
  /**
   * The perk's label if the selected tier comes before the first step, as there is no value yet.
   */
  displayValue: string;
  /**
   * Doesn't depend on the selected tier.
   */
  isUserOwned: boolean;
}

/** The state of a perk at the selected tier. Undefined if the track doesn't have it. */
export function resolvePerkForTier(
  definition: PerkDefinition,
  track: string,
  selectedTier: number,
  currentTier: number,
  isActive: boolean,
): PerkResolution | undefined {
  const steps = definition[perkTrackOf(track)];
  const [baseUnlockTier] = tiersOf(steps);
  if (baseUnlockTier === undefined) return undefined;
  return {
    baseUnlockTier,
    isUnlockedAtSelected: selectedTier >= baseUnlockTier,
    isNewlyUnlockedAtSelected: selectedTier === baseUnlockTier,
    isUpgradeAtSelected: changesAt(definition, track, selectedTier),
    displayValue: groupAmounts(valueAt(steps, selectedTier) ?? definition.label),
    isUserOwned: isActive && currentTier >= baseUnlockTier,
  };
}
