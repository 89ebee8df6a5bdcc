// All gifts, by tab of the gift drawer.
import type { Gift } from '@/shared/wire/gift';

type Row = [name: string, coinCost: number, picture: string, more?: Partial<Gift>];

const iconOf = (picture: string) => `/cdn/gifts/icons/gift_${picture}.webp`;

/** Pictures of gifts that also have a video, which fills the screen. Lucky gifts don't play it. */
const FILMED = new Set([
  'angel_queen_glow',
  'crystal_yacht',
  'diamond_ring',
  'diwali_fireworks',
  'fire_phoenix_trail',
  'golden_dragon_clouds',
  'golden_money_tree',
  'heart_jewelry_box',
  'magic_lamp_1',
  'neon_city_helicopter',
  'neon_race_car',
  'peacock_dance',
  'phoenix_embers',
  'pink_dream_land',
  'pink_skyscraper',
  'romantic_couple_rose',
  'royal_crown',
  'royal_elephant',
  'space_shuttle',
  'supreme_money_gun',
  'swan_heart_lake',
  'vegas_love_gold_car',
]);

const BASIC: Row[] = [
  ['Finger Heart Glow', 0, 'finger_heart_glow'],
  ['Single Red Rose', 99, 'single_red_rose'],
  ['Masala Chai', 199, 'masala_chai'],
  ['Mango Kulfi', 299, 'mango_kulfi'],
  ['Sweet Kiss', 499, 'sweet_kiss'],
  ['Teddy Bear Heart', 999, 'teddy_love'],
  ['Birthday Cake', 1_999, 'birthday_cake'],
  ['Red Rose Bouquet', 2_999, 'red_rose_bouquet'],
  ['Cupid Arrow', 3_999, 'cupid_arrow'],
  ['Golden Microphone', 4_999, 'golden_microphone'],
  ['Heart Hot Air Balloon', 9_999, 'heart_hot_air_balloon'],
  ['Golden Ring Box', 19_999, 'golden_ring_box'],
  ['Gold Superbike', 49_999, 'gold_superbike'],
];

const LUCKY: Row[] = [
  ['Lucky Dice', 100, 'lucky_dice'],
  ['Lucky Coin', 500, 'gold_coin'],
  ['Lucky Tusker', 1_000, 'lucky_elephant'],
  ['Lucky Lamp', 5_000, 'magic_lamp_1'],
  ['Lucky Lion', 10_000, 'lucky_lion'],
  ['Lucky Tree', 50_000, 'golden_money_tree'],
];

const LUXURY: Row[] = [
  ['Romantic Couple Rose', 29_999, 'romantic_couple_rose'],
  ['Heart Jewelry Box', 49_999, 'heart_jewelry_box'],
  ['Royal Crown', 99_999, 'royal_crown'],
  ['Neon Car', 149_999, 'neon_race_car'],
  ['Peacock', 199_999, 'peacock_dance'],
  ['Vegas Love Gold Car', 299_999, 'vegas_love_gold_car'],
  ['Crystal Yacht', 499_999, 'crystal_yacht'],
  ['Neon City Helicopter', 799_999, 'neon_city_helicopter'],
  ['Pink Skyscraper', 1_299_999, 'pink_skyscraper'],
  ['Royal Elephant', 1_999_999, 'royal_elephant'],
  ['Pink Dream Land', 2_999_999, 'pink_dream_land'],
  ['Golden Money Tree', 5_999_999, 'golden_money_tree'],
];

const BROADCAST: Row[] = [
  ['Diwali Fireworks', 88_888, 'diwali_fireworks'],
  ['Rocket Space Launch', 288_888, 'space_shuttle'],
  ['Fire Phoenix Trail', 888_888, 'fire_phoenix_trail'],
  ['Golden Dragon Clouds', 2_888_888, 'golden_dragon_clouds'],
];

const inSuperCoins = (superCoinCost: number): Partial<Gift> => ({ superCoinCost, currency: 'super_coin' });

const SUPER_COIN: Row[] = [
  ['Ice Tiger', 1_000, 'ice_tiger', inSuperCoins(500)],
  ['Pegasus', 2_000, 'crystal_pegasus', inSuperCoins(1_000)],
  ['Fire Horse', 5_000, 'fire_horse', inSuperCoins(2_500)],
  ['Supreme Money Gun', 10_000, 'supreme_money_gun', inSuperCoins(5_000)],
  ['Phoenix', 20_000, 'phoenix_embers', inSuperCoins(10_000)],
];

const forCouples: Partial<Gift> = { cpExclusive: true };

const CP: Row[] = [
  ['Teddy Couple', 5_200, 'teddy_couple', forCouples],
  ['Love Swans', 13_140, 'love_swans', forCouples],
  ['Swan Heart Lake', 52_000, 'swan_heart_lake', forCouples],
  ['Diamond Promise', 131_400, 'diamond_ring', forCouples],
  ['Angel Queen Glow', 520_000, 'angel_queen_glow', forCouples],
];

const madeFor = (displayName: string, profileId: string, sortOrder: number, film: string): Partial<Gift> => ({
  customizationMeta: { displayName, profileId, sortOrder },
  assetKey: film,
  animationAssetUrl: `/cdn/${film}.mp4`,
});

/** Custom gifts made for one person, with a video that fills the screen. */
const CUSTOMIZATION: Row[] = [
  [
    'Golden Century',
    1_500_000,
    'royal_crown',
    madeFor("Dhruv's Century", '777', 1, 'levels/level_up/level_up_lv100'),
  ],
  [
    'Midnight Ghazal',
    888_888,
    'golden_microphone',
    madeFor("Asha's Midnight Ghazal", '520', 2, 'moments/diwali-sky'),
  ],
];

const RINGS: Row[] = [['Promise Ring', 50_000, 'diamond_ring']];

/** No longer sold, but old chats and gift walls still show it. */
const RETIRED: Row[] = [['Magic Lamp 1', 8_888, 'magic_lamp_1']];

const idOf = (name: string) => `gift_${name.toLowerCase().replace(/\W+/g, '_')}`;

const listed = (category: string, rows: Row[]): Gift[] =>
  rows.map(([name, coinCost, picture, more]) => ({
    _id: idOf(name),
    name,
    category,
    coinCost,
    currency: 'gold',
    iconUrl: iconOf(picture),
    ...(FILMED.has(picture) &&
      category !== 'lucky' && {
        assetKey: `gifts/animations/gift_${picture}`,
        animationAssetUrl: `gifts/animations/gift_${picture}`,
      }),
    ...more,
  }));

export const GIFTS: readonly Gift[] = [
  ...listed('basic', BASIC),
  ...listed('lucky', LUCKY),
  ...listed('luxury', LUXURY),
  ...listed('broadcast', BROADCAST),
  ...listed('super_coin', SUPER_COIN),
  ...listed('luxury', CP),
  ...listed('customization', CUSTOMIZATION),
  ...listed('rings', RINGS),
  ...listed('basic', RETIRED),
];

export const giftById = (id: unknown): Gift | undefined => GIFTS.find(({ _id }) => _id === id);
