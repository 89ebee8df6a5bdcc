// The models and poses for still pictures of gifts, rides and reactions.
import type { Part } from '../studio/stage/stills';

const couple = (part: Part, heartY: number): Part[] => [
  { ...part, at: [0.3, 0.58], size: 0.66 },
  { ...part, at: [0.7, 0.58], size: 0.66, mirrored: true },
  { model: 'heart', at: [0.5, heartY], size: 0.28 },
];

const gifts: Record<string, Part | Part[]> = {
  gift_single_red_rose: { model: 'rose' },
  gift_finger_heart_glow: { model: 'heart', yaw: 0.35, pitch: 0.1, roll: 0.12 },
  gift_teddy_love: { model: 'teddy', yaw: 0.25 },
  gift_mango_kulfi: { model: 'kulfi', roll: -0.32, yaw: 0.4, pitch: 0.1 },
  gift_masala_chai: { model: 'chai', pitch: 0.45, yaw: 0.2 },
  gift_gold_coin: { model: 'coin', yaw: 0.5, pitch: 0.15 },
  gift_golden_ring_box: { model: 'ring', pitch: 0.3, yaw: 0.4 },
  gift_diwali_fireworks: { model: 'cracker', roll: -0.45, yaw: 0.4 },
  gift_diamond_ring: { model: 'ring', pitch: 0.35, yaw: -0.5, roll: 0.15 },
  gift_royal_crown: { model: 'crown', pitch: 0.28, yaw: 0.2, zoom: 1.1 },
  gift_romantic_couple_rose: { model: 'rose', yaw: -0.5, roll: 0.3 },
  gift_magic_lamp_1: { model: 'lamp', yaw: -0.35, pitch: 0.28 },
  gift_swan_heart_lake: { model: 'swan', yaw: -0.35, pitch: 0.12 },
  gift_peacock_dance: { model: 'peacock', yaw: 0.2, zoom: 0.95 },
  gift_royal_elephant: { model: 'elephant', yaw: -0.55, pitch: 0.1, zoom: 0.92 },
  gift_vegas_love_gold_car: { model: 'car', yaw: -0.6, pitch: 0.22, variant: 1 },
  gift_neon_race_car: { model: 'car', yaw: -0.65, pitch: 0.25, variant: 2 },
  gift_space_shuttle: { model: 'rocket', roll: -0.6, yaw: 0.4 },
  gift_pink_dream_land: { model: 'castle', yaw: 0.2, pitch: 0.16 },
  gift_heart_hot_air_balloon: { model: 'balloon', yaw: -0.3, zoom: 1.02 },
  gift_golden_money_tree: { model: 'tree', yaw: -0.3, pitch: 0.1 },
  gift_supreme_money_gun: { model: 'gun', yaw: -0.5, pitch: 0.15, roll: 0.25, zoom: 1.1 },
  gift_heart_jewelry_box: { model: 'box', yaw: -0.3, pitch: 0.5, zoom: 0.92, shift: [0, -0.12, 0] },
  gift_crystal_yacht: { model: 'yacht', yaw: -0.5, pitch: 0.18 },
  gift_pink_skyscraper: { model: 'tower', yaw: 0.3, pitch: 0.16, zoom: 0.94, shift: [0, 0.05, 0] },
  gift_neon_city_helicopter: { model: 'helicopter', yaw: -0.6, pitch: 0.2, zoom: 1.1 },
  gift_fire_phoenix_trail: { model: 'phoenix', yaw: 0.15 },
  gift_phoenix_embers: { model: 'phoenix', yaw: -0.15, variant: 1 },
  gift_golden_dragon_clouds: { model: 'dragon', yaw: -0.2, pitch: 0.05, zoom: 0.92 },
  gift_angel_queen_glow: { model: 'angel', yaw: -0.15 },
  gift_sweet_kiss: { model: 'prank', variant: 7 },
  gift_birthday_cake: { model: 'prank', variant: 0, pitch: 0.4, zoom: 1.08 },
  gift_red_rose_bouquet: [
    { model: 'rose', roll: 0.25, at: [0.32, 0.44], size: 0.66 },
    { model: 'rose', roll: -0.25, at: [0.68, 0.44], size: 0.66, mirrored: true },
    { model: 'rose', at: [0.5, 0.54], size: 0.8 },
  ],
  gift_golden_microphone: { model: 'mic', roll: 0.4, yaw: 0.3 },
  gift_cupid_arrow: { model: 'target', yaw: 0.4 },
  gift_gold_superbike: { model: 'bike', yaw: -0.6, pitch: 0.2, zoom: 1.08 },
  gift_lucky_dice: [
    { model: 'die', variant: 6, yaw: -0.5, pitch: 0.45, at: [0.66, 0.4], size: 0.66 },
    { model: 'die', variant: 5, yaw: 0.4, pitch: 0.5, at: [0.35, 0.6], size: 0.72 },
  ],
  gift_lucky_elephant: { model: 'elephant', yaw: -0.55, pitch: 0.1, zoom: 0.92, variant: 1 },
  gift_lucky_lion: { model: 'cat', variant: 3, yaw: 0.3, pitch: 0.1 },
  gift_ice_tiger: { model: 'cat', variant: 1, yaw: 0.3, pitch: 0.1 },
  gift_crystal_pegasus: { model: 'horse', yaw: -0.6, pitch: 0.1 },
  gift_fire_horse: { model: 'horse', variant: 2, yaw: -0.6, pitch: 0.1 },
  gift_teddy_couple: couple({ model: 'teddy', yaw: 0.4, zoom: 1.1 }, 0.13),
  gift_love_swans: couple({ model: 'swan', yaw: -0.2, zoom: 1.1 }, 0.14),
};

/** Shown from the side, a little from above. */
const strolling = (model: string, variant: number): Part => ({ model, variant, yaw: -0.55, pitch: 0.12 });
const driving = (variant: number): Part => ({ model: 'car', variant, yaw: -0.6, pitch: 0.22 });
const flying = (variant: number): Part => ({ model: 'phoenix', variant, yaw: 0.15 });

const rides: Record<string, Part | Part[]> = {
  ride_gold_sports_car: { model: 'car', yaw: -0.6, pitch: 0.22, variant: 1 },
  ride_red_supercar_flames: { model: 'car', yaw: -0.6, pitch: 0.22 },
  ride_royal_elephant: { model: 'elephant', yaw: -0.5, pitch: 0.1, zoom: 0.92 },
  ride_jade_elephant: { model: 'elephant', yaw: -0.5, pitch: 0.1, zoom: 0.92, variant: 1 },
  ride_tavrio_rickshaw: { model: 'rickshaw', yaw: -0.6, pitch: 0.2, zoom: 1.2 },
  ride_flying_carpet: { model: 'carpet', yaw: -0.5, pitch: 0.55 },
  ride_neon_spacecraft: { model: 'saucer', pitch: 0.28 },
  ride_swan_queen: { model: 'swan', yaw: -0.35, pitch: 0.12 },
  ride_white_tiger: strolling('cat', 0),
  ride_crystal_ice_tiger: strolling('cat', 1),
  ride_fire_tiger: strolling('cat', 2),
  ride_golden_lion_spirit: strolling('cat', 3),
  ride_egyptian_cat: strolling('cat', 4),
  ride_crystal_pegasus: strolling('horse', 0),
  ride_pink_pegasus: strolling('horse', 1),
  ride_fire_horse: strolling('horse', 2),
  ride_ice_qilin: strolling('horse', 3),
  ride_pink_phoenix_small: flying(2),
  ride_white_phoenix: flying(3),
  ride_golden_phoenix: flying(4),
  ride_golden_eagle: flying(5),
  ride_green_lamborghini: driving(3),
  ride_black_maserati: driving(4),
  ride_bestie_red_car: driving(5),
  ride_red_carpet_car: driving(6),
  ride_sheikh_red_carpet_limousine: driving(7),
  ride_castle_racecars: [
    { model: 'castle', yaw: 0.2, pitch: 0.16, at: [0.5, 0.36], size: 0.76 },
    { ...driving(0), at: [0.3, 0.76], size: 0.56 },
    { ...driving(2), at: [0.72, 0.84], size: 0.56 },
  ],
  ride_black_superbike: { model: 'bike', yaw: -0.7, pitch: 0.18, zoom: 1.05 },
  ride_pirate_ship: { model: 'ship', yaw: -0.5, pitch: 0.16, zoom: 0.97 },
};

const face = (variant: number, zoom = 1.12): Part => ({
  model: 'face',
  variant,
  zoom,
  yaw: 0.1,
  pitch: -0.05,
});
const basic: Record<string, Part> = {
  joy: face(0, 1.05),
  cool: face(2, 1.08),
  wink: face(3),
  cry: face(4),
  angry: face(5),
  wow: face(6),
  sleepy: face(7),
  'hot-face': face(9),
  'cold-face': face(10, 1),
  party: { ...face(11, 0.88), shift: [0, -0.18, 0] },
  dazzled: face(12),
};

const love: Record<string, Part | Part[]> = {
  'in-love': face(1),
  kiss: face(8, 1),
  heart: { model: 'heart', yaw: 0.3 },
  rose: { model: 'rose' },
  ring: { model: 'ring', pitch: 0.3, yaw: 0.4 },
  teddy: { model: 'teddy', yaw: 0.25 },
};
const cp: Record<string, Part | Part[]> = {
  'blind-in-love': couple(face(1), 0.16),
  'cat-love': face(13, 0.95),
  'dinner-date': [
    { model: 'rose', at: [0.66, 0.44], size: 0.72 },
    { model: 'chai', pitch: 0.45, at: [0.36, 0.62], size: 0.68 },
  ],
  'heart-joy': couple(face(0, 1), 0.16),
  kiss: couple({ ...face(8), yaw: 0.5 }, 0.15),
  'love-birds': couple({ model: 'swan', yaw: -0.2, zoom: 1.1 }, 0.14),
  'love-sheep': face(14, 0.86),
  'teddy-couple': couple({ model: 'teddy', yaw: 0.4, zoom: 1.1 }, 0.13),
};

const die = (variant: number): Part => ({ model: 'die', variant, yaw: -0.5, pitch: 0.45 });
const dice: Record<string, Part> = {
  ...Object.fromEntries([1, 2, 3, 4, 5, 6].map((spots) => [`dice_${spots}`, die(spots)])),
  dice_roll: { ...die(5), roll: 0.5 },
  dice_purple_static: die(6),
};

const prank = (variant: number, how: Partial<Part> = {}): Part => ({ model: 'prank', variant, ...how });
const pranks: Record<string, Part> = {
  berry_cake: prank(0, { pitch: 0.45 }),
  bomb: prank(1, { yaw: 0.3 }),
  cactus_guitar: prank(2, { yaw: 0.2 }),
  curry_bowl: prank(3, { pitch: 0.6 }),
  donkey: prank(4, { yaw: 0.35, zoom: 0.95 }),
  egg: prank(5, { roll: 0.2 }),
  frying_pan: prank(6, { pitch: 0.8, yaw: -0.5, shift: [-0.3, 0, 0], zoom: 0.95 }),
  kiss_lips: prank(7),
  rose: { model: 'rose' },
  screaming_chicken: prank(8, { yaw: 0.5 }),
  slipper: prank(9, { pitch: 0.7, yaw: 0.7 }),
  tea_cup: { model: 'chai', pitch: 0.45, yaw: 0.2 },
  tomato: prank(10, { pitch: 0.4 }),
};

const below = (folder: string, pictures: Record<string, Part | Part[]>) =>
  Object.entries(pictures).map(([name, parts]): [string, Part | Part[]] => [`${folder}/${name}`, parts]);

/** By path on the CDN, without the ending. */
export const icons: [string, Part | Part[]][] = [
  ...below('gifts/icons', {
    ...gifts,
    gift_neon_city_cruise: [
      { model: 'tower', yaw: 0.3, pitch: 0.16, at: [0.34, 0.42], size: 0.72 },
      { ...driving(2), at: [0.56, 0.74], size: 0.8 },
    ],
  }),
  ...below('rides/icons', rides),
  ...below('games/prank_emotes', pranks),
  ...below('emojis/basic', basic),
  ...below('emojis/love', love),
  ...below('emojis/cp', cp),
  ...below('emojis/dice', dice),
  ...below('emojis/rock_paper_scissors', {
    rock: { model: 'hands', yaw: 0.3, zoom: 1.1 },
    paper: { model: 'hands', variant: 1, yaw: 0.4, roll: -0.15 },
    scissors: { model: 'hands', variant: 2, yaw: 0.2 },
    rock_paper_scissors: [
      { model: 'hands', variant: 1, yaw: 0.4, at: [0.33, 0.38], size: 0.62 },
      { model: 'hands', variant: 2, yaw: 0.2, roll: -0.4, at: [0.68, 0.4], size: 0.64 },
      { model: 'hands', yaw: 0.3, at: [0.5, 0.72], size: 0.56 },
    ],
  }),
  ...below('emojis/lucky', { 'party-popper': { model: 'cracker', roll: -0.6, yaw: 0.4 } }),
  ...below('currency', { gold_coin_1: { model: 'coin', yaw: 0.35, zoom: 1.2 } }),
];
