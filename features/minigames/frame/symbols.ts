/*
 * Turns the symbol of a round's result into something to show. One lookup gives an emoji for a
 * name or a tile number and falls back to a default, while the other gives the texts, paying
 * members and colours of a combo, or undefined for a plain tile. Both read constant tables and
 * keep no state.
 */
import { hues } from '@/ui/theme';

// Maps the server's names of winners to emojis and combos.

const GLYPHS: Record<string, string> = {
  steak: '🥩',
  tomato: '🍅',
  carrot: '🥕',
  hotdog: '🌭',
  skewer: '🍢',
  ham: '🍖',
  corn: '🌽',
  cabbage: '🥬',
  pizza: '🍕',
  salad: '🥗',
  orange: '🍊',
  lemon: '🍋',
  grapes: '🍇',
  cherry: '🍒',
  apple: '🍏',
  watermelon: '🍉',
  mango: '🥭',
  strawberry: '🍓',
  star_lucky: '⭐',
  gold_lucky: '👑',
  chili: '🌶️',
  taco: '🌮',
  fries: '🍟',
  ribs: '🍖',
  inferno: '🔥',
  fiesta: '🎉',
  rabbit: '🐰',
  panda: '🐼',
  deer: '🦌',
  sheep: '🐑',
  fox: '🦊',
  wolf: '🐺',
  tiger: '🐯',
  lion: '🦁',
  carnivores: '🥩',
  herbivores: '🌿',
  '77': '✨ 77',
  plum: '🫐',
  'crash-rocket': '🚀',
  rocket: '🚀',
};

/**
 * The position is the tile's number, 0 to 7, so reordering this list changes which emoji a numeric
 * result shows. Games without an entry in SECTORS use it.
 */
const FOODS = ['🍅', '🥬', '🌽', '🥕', '🌭', '🍢', '🍖', '🥩'];

/** Emojis by the number of the tile, and the fallback for invalid numbers. */
const SECTORS: Record<string, [tiles: string[], fallback: string]> = {
  'fruit-slot': [['🍊', '🍋', '🍇', '🍒', '🍏', '🍉', '🥭', '🍓'], '🍒'],
  'hot-greedy': [['🌶️', '🌮', '🌽', '🍟', '🌭', '🍢', '🍖', '🥩'], '🌶️'],
  'animal-rush': [['🐰', '🐼', '🦌', '🐑', '🦊', '🐺', '🐯', '🦁'], '🐰'],
};

export function resolveSymbolGlyph(symbol: string | null | undefined, game: string): string {
  const name = (symbol ?? '').trim().toLowerCase();
  // Names go before numbers because '77' is a key here. Read as a number first, it would count as
  // tile 77 and get the fallback. The own-property check keeps inherited names such as
  // 'constructor' from matching.
  if (Object.hasOwn(GLYPHS, name)) return GLYPHS[name]!;
  const sector = Number(name);
  if (Number.isNaN(sector)) return '🌟';
  // In 'animal-rush', '3' gives 🐑, while '8' is past the last tile and gives the fallback 🐰.
  const [tiles, fallback] = SECTORS[game] ?? [FOODS, '🥕'];
  return tiles[sector] ?? fallback;
}

export interface ComboSymbol {
  name: string;
  glyph: string;
  banner: string;
  members: readonly (readonly [name: string, multiplier: number])[];
  gradient: readonly [string, string, string];
}

/**
 * Exactly four names, since highCombo has four multipliers to hand out by position.
 */
type Names = [string, string, string, string];
/** All tiles of a low combo pay 5×, those of a high one 10× to 45×. */
const lowCombo = (names: Names) => names.map((name) => [name, 5] as const);
/**
 * The order of the names sets their pay: in the pizza combo Hotdog gets 10, Skewer 15, Ham 25 and
 * Steak 45.
 */
const highCombo = (names: Names) => names.map((name, place) => [name, [10, 15, 25, 45][place]!] as const);

const NIGHT = hues.slate[900];
const GREEN = ['#064e3b', '#065f46', NIGHT] as const;
const RED = ['#881337', '#9f1239', NIGHT] as const;

/** Combos: groups of tiles that win together. */
const COMBOS: Record<string, ComboSymbol> = {
  star_lucky: {
    name: 'Mixed Top',
    glyph: '⭐',
    banner: '🌟 MIXED TOP COMBO WIN! 🌟',
    members: lowCombo(['Orange', 'Lemon', 'Grapes', 'Cherry']),
    gradient: ['#1e1b4b', '#312e81', NIGHT],
  },
  gold_lucky: {
    name: 'Mixed Bottom',
    glyph: '👑',
    banner: '👑 MIXED BOTTOM COMBO WIN! 👑',
    members: highCombo(['Apple', 'Watermelon', 'Mango', 'Strawberry']),
    gradient: ['#451a03', '#78350f', NIGHT],
  },
  salad: {
    name: 'Salad',
    glyph: '🥗',
    banner: '🥗 SALAD COMBO WIN! 🥗',
    members: lowCombo(['Tomato', 'Cabbage', 'Corn', 'Carrot']),
    gradient: GREEN,
  },
  pizza: {
    name: 'Pizza',
    glyph: '🍕',
    banner: '🍕 PIZZA COMBO WIN! 🍕',
    members: highCombo(['Hotdog', 'Skewer', 'Ham', 'Steak']),
    gradient: RED,
  },
  herbivores: {
    name: 'Herbivores',
    glyph: '🌿',
    banner: '🌿 HERBIVORES COMBO WIN! 🌿',
    members: lowCombo(['Rabbit', 'Panda', 'Deer', 'Sheep']),
    gradient: ['#14532d', '#166534', NIGHT],
  },
  carnivores: {
    name: 'Carnivores',
    glyph: '🥩',
    banner: '🥩 CARNIVORES COMBO WIN! 🥩',
    members: highCombo(['Fox', 'Wolf', 'Tiger', 'Lion']),
    gradient: ['#7c2d12', '#9a3412', NIGHT],
  },
  fiesta: {
    name: 'Fiesta Mix',
    glyph: '🎉',
    banner: '🎉 FIESTA COMBO WIN! 🎉',
    members: lowCombo(['Chili', 'Taco', 'Corn', 'Fries']),
    gradient: GREEN,
  },
  inferno: {
    name: 'Inferno Grill',
    glyph: '🔥',
    banner: '🔥 INFERNO COMBO WIN! 🔥',
    members: highCombo(['Hotdog', 'Skewer', 'Ribs', 'Steak']),
    gradient: RED,
  },
};

/**
 * Case doesn't matter, so 'PIZZA' finds the pizza combo. A tile such as 'tomato' gives undefined.
 */
export function comboNamed(symbol: string): ComboSymbol | undefined {
  const name = symbol.toLowerCase();
  return Object.hasOwn(COMBOS, name) ? COMBOS[name] : undefined;
}
