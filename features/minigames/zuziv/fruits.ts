/*
 * Builds the fruit game's static data from the shared prize list and turns a tile key into a name,
 * glyph and picture. The position of a prize in that list is the fruit's number: the two exported
 * slices split by it, and resolveFruitTile accepts it in place of an id. Combo ids go through the
 * same lookup, where the combo table is asked before the prize list.
 */
import { ROUND_PRIZES } from '@/shared/game-odds';
import type { ArtSource } from '../frame/art-image';
import type { TileLook } from '../frame/round-bet-history-sheet';
import { LUCKY_PRO_SKIN } from '../frame/skins';

const FRUITS = ROUND_PRIZES['fruit-slot'];
export const LUCKY_FRUITS_TOP = FRUITS.slice(0, 4);
export const LUCKY_FRUITS_BOTTOM = FRUITS.slice(4);

export type LuckyKind = 'star_lucky' | 'gold_lucky';

/** Combos of four fruits. Players can't bet on them directly. */
export const LUCKY_TILES: Record<LuckyKind, { name: string; glyph: string; title: string; text: string }> = {
  star_lucky: {
    name: 'Mixed Top',
    glyph: '⭐',
    title: '⭐ Mixed Top',
    text: 'If Mixed Top wins, everyone who bet on Cherry, Orange, Lemon or Grapes wins.',
  },
  gold_lucky: {
    name: 'Mixed Bottom',
    glyph: '👑',
    title: '👑 Mixed Bottom',
    text: 'If Mixed Bottom wins, everyone who bet on Green Apple, Strawberry, Mango or Watermelon wins.',
  },
};

const PICTURES: Record<string, ArtSource> = {
  orange: require('@/assets/games/fruit_slot/layers/real/orange.png'),
  lemon: require('@/assets/games/fruit_slot/layers/real/lemon.png'),
  grapes: require('@/assets/games/fruit_slot/layers/real/grapes.png'),
  cherry: require('@/assets/games/fruit_slot/layers/real/cherry.png'),
  apple: require('@/assets/games/fruit_slot/layers/real/apple.png'),
  watermelon: require('@/assets/games/fruit_slot/layers/real/watermelon.png'),
  mango: require('@/assets/games/fruit_slot/layers/real/mango.png'),
  strawberry: require('@/assets/games/fruit_slot/layers/real/strawberry.png'),
  star_lucky: require('@/assets/games/fruit_slot/layers/real/star_lucky.png'),
  gold_lucky: require('@/assets/games/fruit_slot/layers/real/gold_lucky.png'),
};

/**
 * Widened to string keys so resolveFruitTile can try an id that may not be a combo. The result is
 * then undefined at run time, hence the `?.` there.
 */
const lucky: Record<string, { name: string; glyph: string }> = LUCKY_TILES;

/** The name and picture of a fruit (by number or id) or a combo. */
export function resolveFruitTile(key: string): TileLook {
  // '2' becomes the id of FRUITS[2]. A number past the end stays as it is, so '99' ends up as the
  // name '99' with no picture.
  const id = /^\d+$/.test(key) ? (FRUITS[Number(key)]?.id ?? key) : key;
  const spelled = id.charAt(0).toUpperCase() + id.slice(1).replaceAll('_', ' ');
  return {
    name: lucky[id]?.name ?? FRUITS.find((fruit) => fruit.id === id)?.name ?? spelled,
    glyph: lucky[id]?.glyph ?? LUCKY_PRO_SKIN.glyph[id] ?? '',
    art: PICTURES[id],
  };
}
