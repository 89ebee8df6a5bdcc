// What couples are promised where the server sends no list of its own.
import type { CpPerk } from '@/shared/wire/social';

const giftSet = (level: number, set: number, word: string): [number, string, string, string] => [
  level,
  `CP Gift Set ${set}`,
  `Unlock the ${word} set of CP-exclusive gifts. Intimacy x1.${set}`,
  `cp_gift_set_${set}`,
];

const ROWS: [level: number, title: string, description: string, perk: string][] = [
  [
    1,
    'Cupid Wings Frames',
    'You both get the Cupid Pink Wings and Cupid Wings Blue frames',
    'cp_frames_cupid',
  ],
  [2, 'CP Link', 'A link joins you when you sit next to each other in a room', 'cp_link'],
  [3, 'CP Emoji Pack', 'Exclusive CP emojis in the room emoji picker', 'cp_emojis'],
  giftSet(4, 1, 'first'),
  giftSet(5, 2, 'second'),
  giftSet(6, 3, 'third'),
  giftSet(7, 4, 'fourth'),
  [8, 'Pink Heart Wings Frames', 'You both get Pink Heart Wings Small 6 and 7', 'cp_frames_heart_wings'],
  [
    9,
    'Yellow Cupid Frame',
    'You both get the Yellow Cupid frame forever. It is not sold in the store',
    'cp_frame_yellow_cupid',
  ],
  [10, 'Soulmate Legend Badge', 'You both earn the Soulmate Legend badge', 'cp_badge_soulmate_legend'],
];

export const DEFAULT_CP_PERKS: CpPerk[] = ROWS.map(([level, title, description, perk]) => ({
  level,
  title,
  description,
  perks: [perk],
  assets: {},
}));
