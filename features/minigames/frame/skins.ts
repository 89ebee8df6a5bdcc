// Skins of the wheel. They change names, images and colours, but neither the tiles nor the odds.
import { COMBO_CHANCE_PERCENT, type Prize, ROUND_PRIZES } from '@/shared/game-odds';
import type { SectorGame } from '@/shared/round-rules';

export { COMBO_CHANCE_PERCENT };
export const ROUND_GAME_RTP_PERCENT = 98.5;

type ThreeColors = readonly [string, string, string];

/** The colours of a tile and its background. */
export interface GreedyPlate {
  /** From light to dark. */
  rim: ThreeColors;
  /** From the centre to the edge. */
  body: ThreeColors;
  glow: string;
}

interface Combo {
  label: string;
  glyph: string;
}

/** Names, emojis and colours of a wheel, or of the fruit game. */
export interface GreedySkin {
  /** Missing if only the rules use the skin. */
  game?: SectorGame;
  title: string;
  /** The eight tiles in order: foods, animals or fruits. */
  foods: readonly Pick<Prize, 'id' | 'name'>[];
  glyph: Record<string, string>;
  /** Covers tiles 4 to 7. */
  comboLeft: Combo;
  /** Covers tiles 0 to 3. */
  comboRight: Combo;
  /** The server's names for the combos. */
  comboIds: { left: string; right: string };
  prompt: string;
  hubGlyph?: string;
  backdrop: ThreeColors;
  /** The lower part of the game, with the chips. */
  tray: ThreeColors;
  plate?: GreedyPlate;
  comboLeftText?: string;
  comboRightText?: string;
  comboFootnote?: string;
  feeRate?: number;
  rtpPercent?: number;
}

/** A skin that a wheel can use. */
export type WheelSkin = GreedySkin & Required<Pick<GreedySkin, 'game' | 'plate'>>;

export const GREEDY_PLATE: GreedyPlate = {
  rim: ['#f6e7b4', '#b98a2e', '#5a3d0e'],
  body: ['#2c2a5e', '#15133a', '#07061c'],
  glow: '#ffc42e',
};

export const HOT_GREEDY_PLATE: GreedyPlate = {
  rim: ['#fed7aa', '#f97316', '#7c2d12'],
  body: ['#450a0a', '#290404', '#0a0101'],
  glow: '#ea580c',
};

export const ANIMAL_RUSH_PLATE: GreedyPlate = {
  rim: ['#e9d6a4', '#9a7440', '#3f2a10'],
  body: ['#164a35', '#0a2d20', '#041510'],
  glow: '#ffd24a',
};

export const FOOD_GLYPH: Record<string, string> = {
  tomato: '🍅',
  cabbage: '🥬',
  corn: '🌽',
  carrot: '🥕',
  hotdog: '🌭',
  skewer: '🍢',
  ham: '🍖',
  steak: '🥩',
};

export const GREEDY_SKIN: WheelSkin = {
  game: 'greedy',
  title: 'Varuzi Voz',
  foods: ROUND_PRIZES.greedy,
  glyph: FOOD_GLYPH,
  comboLeft: { label: 'Pizza', glyph: '🍕' },
  comboRight: { label: 'Salad', glyph: '🥗' },
  comboIds: { left: 'pizza', right: 'salad' },
  prompt: 'Choose the amount -> Choose food',
  backdrop: ['#140e3c', '#221866', '#33257f'],
  tray: ['#7d68e6', '#4a37b0', '#2f2090'],
  plate: GREEDY_PLATE,
};

export const HOT_GREEDY_SKIN: WheelSkin = {
  game: 'hot-greedy',
  title: 'Zed Evovuz',
  foods: ROUND_PRIZES['hot-greedy'],
  glyph: {
    chili: '🌶️',
    taco: '🌮',
    corn: '🌽',
    fries: '🍟',
    hotdog: '🌭',
    skewer: '🍢',
    ribs: '🥩',
    steak: '🥩',
  },
  comboLeft: { label: 'Inferno', glyph: '🔥' },
  comboRight: { label: 'Fiesta', glyph: '🎉' },
  comboIds: { left: 'inferno', right: 'fiesta' },
  prompt: 'Choose the amount -> Choose food',
  hubGlyph: '🔥',
  backdrop: ['#1f0505', '#3d0c0c', '#5c1313'],
  tray: ['#c2410c', '#9a3412', '#431407'],
  plate: HOT_GREEDY_PLATE,
  comboLeftText:
    'Lands about 1 in 446 spins. If Inferno wins, bets on Hotdog (x10), BBQ Skewer (x15), Sizzling Ribs (x25) and Volcano Steak (x45) are each paid their own multiplier.',
  comboRightText:
    'Lands about 1 in 446 spins. If Fiesta wins, bets on Red Chili, Spicy Taco, Grilled Corn and Spicy Fries are each paid x5.',
  comboFootnote:
    '🔥 Hot Pick: Each round, one item is showcased as HOT with elevated probability alongside 3 affinity companion tiles!',
};

export const ANIMAL_RUSH_SKIN: WheelSkin = {
  game: 'animal-rush',
  title: 'Viruzi Vizo',
  foods: ROUND_PRIZES['animal-rush'],
  glyph: {
    rabbit: '🐰',
    panda: '🐼',
    deer: '🦌',
    sheep: '🐑',
    fox: '🦊',
    wolf: '🐺',
    tiger: '🐯',
    lion: '🦁',
  },
  comboLeft: { label: 'Hunters', glyph: '🦁' },
  comboRight: { label: 'Herd', glyph: '🌿' },
  comboIds: { left: 'carnivores', right: 'herbivores' },
  prompt: 'Choose the amount -> Choose animal',
  hubGlyph: '🦁',
  backdrop: ['#04241a', '#0a4a33', '#12704a'],
  tray: ['#2fb36d', '#1a7a4a', '#0e5233'],
  plate: ANIMAL_RUSH_PLATE,
};

/** For the rules and emojis of the fruit game, which has its own board. */
export const LUCKY_PRO_SKIN: GreedySkin = {
  title: 'Virir Edu',
  foods: ROUND_PRIZES['fruit-slot'],
  glyph: {
    orange: '🍊',
    lemon: '🍋',
    grapes: '🍇',
    cherry: '🍒',
    apple: '🍏',
    watermelon: '🍉',
    mango: '🥭',
    strawberry: '🍓',
  },
  comboLeft: { label: 'Mixed Bottom', glyph: '👑' },
  comboRight: { label: 'Mixed Top', glyph: '⭐' },
  comboIds: { left: 'gold_lucky', right: 'star_lucky' },
  prompt: '',
  backdrop: ['#2b0d06', '#1a0804', '#0f0402'],
  tray: ['#2b0d06', '#1a0804', '#0f0402'],
  comboLeftText:
    'Lands about 1 in 446 spins. If Mixed Bottom wins, bets on Green Apple (x10), Watermelon (x15), Mango (x25) and Strawberry (x45) are each paid their own multiplier.',
  comboRightText:
    'Lands about 1 in 446 spins. If Mixed Top wins, bets on Orange, Lemon, Grapes and Cherry are each paid x5.',
  comboFootnote: 'Tap a Lucky tile on the board to see this again.',
};
