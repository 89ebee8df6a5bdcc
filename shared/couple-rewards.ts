// Rewards of couples ("CP") by level. The application shows this table, and the backend gives them to both partners.

export interface CoupleReward {
  level: number;
  title: string;
  description: string;
  perk: string;
  /** Both partners keep these permanently. */
  gives?: { category: 'frame' | 'badge'; key: string }[];
  /** Gifts that the couple can send each other from this level on. */
  gifts?: string[];
  /** Factor for the intimacy that gifts between them bring, until another reward changes it. */
  intimacy?: number;
}

const frames = (...keys: string[]): Pick<CoupleReward, 'gives'> => ({
  gives: keys.map((key) => ({ category: 'frame', key })),
});

const giftSet = (level: number, set: number, ordinal: string, ...gifts: string[]): CoupleReward => ({
  level,
  title: `CP Gift Set ${set}`,
  description: `Unlock the ${ordinal} set of CP-exclusive gifts. Intimacy x1.${set}`,
  perk: `cp_gift_set_${set}`,
  gifts,
  intimacy: 1 + set / 10,
});

export const COUPLE_REWARDS: readonly CoupleReward[] = [
  {
    level: 1,
    title: 'Cupid Wings Frames',
    description: 'You both get the Cupid Pink Wings and Cupid Wings Blue frames',
    perk: 'cp_frames_cupid',
    ...frames('frame_cupid_pink_wings', 'frame_cupid_wings_blue'),
  },
  {
    level: 2,
    title: 'CP Link',
    description: 'A link joins you when you sit next to each other in a room',
    perk: 'cp_link',
  },
  {
    level: 3,
    title: 'CP Emoji Pack',
    description: 'Exclusive CP emojis in the room emoji picker',
    perk: 'cp_emojis',
  },
  giftSet(4, 1, 'first', 'gift_teddy_couple'),
  giftSet(5, 2, 'second', 'gift_love_swans'),
  giftSet(6, 3, 'third', 'gift_swan_heart_lake'),
  giftSet(7, 4, 'fourth', 'gift_diamond_promise', 'gift_angel_queen_glow'),
  {
    level: 8,
    title: 'Pink Heart Wings Frames',
    description: 'You both get Pink Heart Wings Small 6 and 7',
    perk: 'cp_frames_heart_wings',
    ...frames('frame_pink_heart_wings_6', 'frame_pink_heart_wings_7'),
  },
  {
    level: 9,
    title: 'Yellow Cupid Frame',
    description: 'You both get the Yellow Cupid frame forever. It is not sold in the store',
    perk: 'cp_frame_yellow_cupid',
    ...frames('frame_yellow_cupid'),
  },
  {
    level: 10,
    title: 'Soulmate Legend Badge',
    description: 'You both earn the Soulmate Legend badge',
    perk: 'cp_badge_soulmate_legend',
    gives: [{ category: 'badge', key: 'badge_soulmate_legend' }],
  },
];

/** The level from which a couple has a reward. */
export const coupleLevelOf = (perk: string): number =>
  COUPLE_REWARDS.find((reward) => reward.perk === perk)?.level ?? 1;
