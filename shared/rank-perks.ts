// Perks of the ranks, by the tier at which each begins or improves. Screens and server use the same table.

export type RankTrack = 'vip' | 'svip';

/** A value applies from its tier up to the next tier in the table. */
export type Ladder<T> = Readonly<Record<RankTrack, Readonly<Record<number, T>>>>;

const from = (vip: number, svip: number): Ladder<true> => ({ vip: { [vip]: true }, svip: { [svip]: true } });

export interface TitlePerk {
  letters: number;
  look: string;
}

const title = (letters: number, look: string): TitlePerk => ({ letters, look });

/** Whose chat bans don't affect the user. Bans by the platform's own moderators always do. */
export type ShieldReach = 'Room level' | 'Rooms + officials' | 'Absolute';

const chatBanProtection: Ladder<ShieldReach> = {
  vip: { 3: 'Room level', 5: 'Rooms + officials', 6: 'Absolute' },
  svip: { 4: 'Room level', 8: 'Rooms + officials', 10: 'Absolute' },
};

const customTitle: Ladder<TitlePerk> = {
  vip: {
    1: title(8, '8 colors'),
    2: title(10, '12 colors'),
    3: title(12, 'any color'),
    4: title(14, 'gradient'),
    5: title(16, 'shimmer'),
    6: title(18, 'glow'),
  },
  svip: {
    1: title(8, '8 colors'),
    2: title(10, '12 colors'),
    4: title(12, 'any color'),
    6: title(14, 'gradient'),
    7: title(16, 'shimmer'),
    9: title(17, 'glow'),
    10: title(18, 'glow/pulse'),
  },
};

/** Discount on short custom ids, in percent. */
const idDiscount: Ladder<number> = { vip: { 1: 20 }, svip: { 1: 20 } };

/** Digits of the shortest custom id that is free. */
const freeId: Ladder<number> = {
  vip: { 2: 6, 4: 5, 5: 4, 6: 3 },
  svip: { 3: 6, 7: 5, 8: 4, 10: 3 },
};

const dailyGold: Ladder<number> = {
  vip: {},
  svip: {
    1: 15_000,
    2: 45_000,
    3: 105_000,
    4: 210_000,
    5: 375_000,
    6: 600_000,
    7: 780_000,
    8: 990_000,
    9: 1_230_000,
    10: 1_500_000,
  },
};

export const RANK_PERKS = {
  cosmetics: from(1, 1),
  customTitle,
  colorNickname: from(3, 3),
  customFrame: from(3, 5),
  animatedAvatar: from(4, 6),
  goldName: from(6, 10),
  idDiscount,
  freeId,
  dailyGold,
  customRoomTheme: from(3, 5),
  animatedRoomTheme: from(5, 8),
  muteImmunity: from(4, 8),
  chatBanProtection,
  kickImmunity: from(6, 10),
  // The VIP centre names higher tiers for some of these, but the server and the settings allow them from these on.
  hideLastSeen: from(2, 2),
  hideCountry: from(2, 4),
  isAnonymous: from(4, 5),
};

/** Keys of the cosmetics that come with a tier. */
export function wornAt(track: RankTrack, tier: number): Record<'frame' | 'ride' | 'bubble', string> {
  const name = track === 'svip' ? `svip${tier}` : `vip_${tier}`;
  return { frame: `${name}_frame`, ride: `${name}_ride`, bubble: `${track}_${tier}` };
}

/** The tiers at which a perk begins or improves, lowest first. */
export const tiersOf = (steps: Readonly<Record<number, unknown>>): number[] =>
  Object.keys(steps)
    .map(Number)
    .sort((a, b) => a - b);

export function valueAt<T>(steps: Readonly<Record<number, T>>, tier: number): T | undefined {
  const step = tiersOf(steps).findLast((first) => first <= tier);
  return step === undefined ? undefined : steps[step];
}

interface Ranked {
  vipTier: number;
  svipTier: number;
}

/** The values of a perk that the user's two ranks give. Empty if neither has reached it. */
export const perkValuesOf = <T>({ vip, svip }: Ladder<T>, { vipTier, svipTier }: Ranked): T[] =>
  [valueAt(vip, vipTier), valueAt(svip, svipTier)].filter((value) => value !== undefined);

/** Whether one of the user's ranks has reached the perk. */
export const hasPerk = (perk: Ladder<unknown>, person: Ranked): boolean =>
  perkValuesOf(perk, person).length > 0;
