// All cosmetics, by their keys, and their prices for a week.
import { STORE_RIDE_ANIM_MAP } from '@/shared/ride-art';
import type { AssetRecord } from '@/shared/wire/asset';
import type { StoreCategory, StoreItem } from '@/shared/wire/store';
import { manifest } from '../cdn/manifest';
import { give, type Holding } from './inventory';
import { LEVEL_BUBBLES, LEVEL_FRAMES, LEVEL_RIDES } from './level-rewards';
import { roomThemesForRent } from './room-themes';
import type { World } from './world';

/**
 * One entry of the table below. The entries are made once, when the module loads, and all worlds
 * share them, so callers must not change them.
 */
export interface Cosmetic {
  /**
   * Has to be unique across all categories. With a duplicate, cosmeticOf would find only the later
   * entry, while cosmeticsOf would still list both.
   */
  key: string;
  name: string;
  category: StoreCategory;
  /** The price of seven days in gold; null if it can't be bought. */
  gold: number | null;
  /**
   * Follows from the price for everything made by listed(); room themes are put into "basic"
   * whatever they cost.
   */
  collection: 'basic' | 'better' | 'luxury' | 'anime';
  /** The picture of a room theme. */
  picture?: string;
}

/**
 * A null price keeps the cosmetic out of cosmeticsForRent, but it can still be given and looked
 * up.
 */
type Row = [key: string, name: string, gold: number | null];

/**
 * The limits belong to the higher group: 99,999 is "basic", 100,000 is "better" and 250,000 is
 * "luxury".
 */
const collectionOf = (gold: number) => (gold < 100_000 ? 'basic' : gold < 250_000 ? 'better' : 'luxury');

/**
 * Cosmetics without a price count as 0 here and so end up in "basic", even a rare one such as the
 * Coronation Crown.
 */
const listed = (category: StoreCategory, rows: Row[]): Cosmetic[] =>
  rows.map(([key, name, gold]) => ({ key, name, category, gold, collection: collectionOf(gold ?? 0) }));

/**
 * Other modules name these keys as plain strings, so the compiler won't notice if one is renamed
 * or removed. The crown and the cosmetics lent by decrees would then make giveCosmetic throw,
 * while an honour or heirloom at court would silently turn into an "unlock" holding. The order
 * matters as well, because cosmeticsOf and cosmeticsForRent keep it.
 */
const COSMETICS: Cosmetic[] = [
  ...listed('frame', [
    ['frame_pink_roses', 'Pink Roses', 60_000],
    ['frame_cricket_gold', 'Cricket Champion', 60_000],
    ['frame_gold_ring_dice', 'Lucky Dice', 70_000],
    ['frame_gold_music_notes', 'Golden Melody', 80_000],
    ['frame_gold_green_curtain_flame', 'Emerald Flame', 120_000],
    ['frame_rose_gold_ornate', 'Rose Gold Lace', 140_000],
    ['frame_ruby_gold_wreath', 'Ruby Wreath', 160_000],
    ['frame_pink_gold_fire_wings', 'Fire Wings', 220_000],
    ['frame_gold_starry_halo', 'Starry Halo', 240_000],
    ['frame_gold_lion_crest', 'Lion Crest', 300_000],
    ['frame_gold_wings_heart', 'Winged Heart', 340_000],
    ['frame_red_gold_dragon', 'Red Dragon', 420_000],
    ['first_recharge_frame', 'First Recharge', null],
    ['starter_frame', 'Starter', null],
    ['gold_patron_frame', 'Gold Patron', null],
    ['sovereign_frame', 'Sovereign', null],
    ['rocket_1_avatar_frame', 'Rocket 1', null],
    ['rocket_2_avatar_frame', 'Rocket 2', null],
    ['rocket_3_avatar_frame', 'Rocket 3', null],
    ['rocket_4_avatar_frame', 'Rocket 4', null],
    ['rocket_5_avatar_frame', 'Rocket 5', null],
    ['new_joiner_frame', 'New Joiner', null],
    ['welcome_frame', 'Welcome', null],
    ['frame_crystal_fire_palace', 'Crystal Palace', null],
    ['galaxy_orb_frame', 'Galaxy Orb', null],
    ['agency_host_frame', 'Agency Host', null],
    ['top_host_frame', 'Top Host', null],
    ['official_frame', 'Official', null],
    ['frame_coronation_crown', 'Coronation Crown', null],
    ['frame_cupid_pink_wings', 'Cupid Pink Wings', null],
    ['frame_cupid_wings_blue', 'Cupid Wings Blue', null],
    ['frame_pink_heart_wings_6', 'Pink Heart Wings Small 6', null],
    ['frame_pink_heart_wings_7', 'Pink Heart Wings Small 7', null],
    ['frame_yellow_cupid', 'Yellow Cupid', null],
    ['frame_season_s1_blue_purple', 'Neon Eclipse', null],
    ['frame_season_s2_emerald_monsoon', 'Emerald Monsoon', null],
    ['frame_season_s3_saffron_festival', 'Saffron Festival', null],
    ...LEVEL_FRAMES,
  ]),
  ...listed('entrance_animation', [
    ['ride_tavrio_rickshaw', 'Tavrio Rickshaw', 80_000],
    ['ride_flying_carpet', 'Flying Carpet', 160_000],
    ['ride_swan_queen', 'Swan Queen', 220_000],
    ['ride_neon_spacecraft', 'Neon Spacecraft', 280_000],
    ['ride_gold_sports_car', 'Gold Sports Car', 360_000],
    ['zefa_ride_vintage_pink_car', 'Vintage Pink Cabriolet', 120_000],
    ['zefa_ride_green_lamborghini', 'Green Supercar', 260_000],
    ['zefa_ride_black_superbike', 'Phantom Black Superbike', 300_000],
    ['zefa_ride_platinum_maserati', 'Platinum Night Coupé', 380_000],
    ['zefa_ride_red_supercar_flames', 'Flaming Red Supercar', 420_000],
    ['zefa_ride_pirate_ship', 'Ghost Pirate Ship', 440_000],
    ['zefa_ride_egyptian_cat', 'Sacred Cat of the Nile', 460_000],
    ['ride_royal_elephant', 'Royal Elephant', 480_000],
    ['zefa_ride_pink_phoenix', 'Pink Phoenix', 500_000],
    ['zefa_ride_fire_horse', 'Inferno Fire Horse', 560_000],
    ['zefa_ride_crystal_pegasus', 'Crystal Pegasus', 620_000],
    ['zefa_ride_golden_lion', 'Golden Lion Spirit', 680_000],
    ['zefa_ride_neon_spacecraft', 'Neon Spacecraft Ride', null],
    ['zefa_ride_golden_eagle', 'Golden Imperial Eagle', null],
    ['starter_ride', 'Starter Cruiser', null],
    ['gold_patron_ride', 'Gold Patron Carpet', null],
    ['sovereign_ride', 'White Tiger', null],
    ...LEVEL_RIDES,
  ]),
  ...listed('chat_bubble_skin', [
    ['store_a1', 'Sakura Petals', 30_000],
    ['store_a2', 'Ocean Wave', 30_000],
    ['store_a3', 'Mint Garden', 30_000],
    ['store_a4', 'Sunset Glow', 36_000],
    ['store_a5', 'Orchid Gem', 36_000],
    ['zefa_bubble_lavender_heart', 'Lavender Heart', 60_000],
    ['zefa_bubble_wood_leaves', 'Forest Leaves', 60_000],
    ['store_b4', 'Sweet Heart', 70_000],
    ['store_b3', 'Cyber Bolt', 80_000],
    ['store_b5', 'Synth Star', 90_000],
    ['store_b1', 'Astral Sparkle', 110_000],
    ['zefa_bubble_pink_gold_hearts', 'Golden Romance', 120_000],
    ['store_b2', '24K Crown', 140_000],
    ['zefa_bubble_gold_green_leaves', 'Jade and Gold', 150_000],
    ['zefa_bubble_gold_red_roses', 'Crimson Rose', 180_000],
    ['zefa_bubble_aurora_borealis', 'Aurora', 220_000],
    ['zefa_bubble_royal_sapphire', 'Royal Sapphire', 260_000],
    ['zefa_bubble_dragon_flame', 'Dragon Flame', 320_000],
    ['zefa_bubble_celestial_wings', 'Celestial Wings', 360_000],
    ['starter_bubble', 'Starter', null],
    ['gold_patron_bubble', 'Gold Patron', null],
    ['sovereign_bubble', 'Sovereign', null],
    ['rocket_1_chat_bubble', 'Rocket 1', null],
    ['rocket_2_chat_bubble', 'Rocket 2', null],
    ['rocket_3_chat_bubble', 'Rocket 3', null],
    ['rocket_4_chat_bubble', 'Rocket 4', null],
    ['rocket_5_chat_bubble', 'Rocket 5', null],
    ...LEVEL_BUBBLES,
  ]),
  ...listed('mic_theme', [
    ['soft-glow', 'Soft Glow Wave', 40_000],
    ['cosmic-pulse', 'Cosmic Pulse Wave', 50_000],
    ['bubble-pop', 'Bubble Pop Wave', 60_000],
    ['sound-bars', 'Sound Bars Wave', 70_000],
    ['heartbeat', 'Heartbeat Wave', 90_000],
    ['sakura-swirl', 'Sakura Swirl Wave', 110_000],
    ['neon-pulse', 'Neon Pulse Wave', 130_000],
    ['fire-pulse', 'Fire Pulse Wave', 150_000],
    ['lightning-ring', 'Lightning Ring Wave', 180_000],
    ['dual-aura', 'Dual Aura Wave', 220_000],
    ['angel-halo', 'Angel Halo Wave', 260_000],
    ['gold-aura', 'Gold Aura Wave', 300_000],
    ['gold_patron_mic_wave', 'Gold Patron Wave', null],
    ['sovereign_mic_wave', 'Sovereign Wave', null],
  ]),
  ...listed('profile_theme', [
    ['theme_cyberpunk_neon', 'Cyberpunk Neon Skyline', 100_000],
    ['theme_enchanted_lotus', 'Enchanted Lotus Garden', 120_000],
    ['theme_sakura_twilight', 'Sakura Blossom Twilight', 150_000],
    ['theme_cosmic_nebula', 'Cosmic Nebula Realm', 160_000],
    ['theme_golden_palace', 'Imperial Golden Palace', 200_000],
    ['theme_animated_galaxy_orbit', 'Galaxy Orbit', 400_000],
    ['theme_animated_celestial_dragon', 'Celestial Dragon', 600_000],
    ['sovereign_profile_theme', 'Sovereign Eagle', null],
    ['heirloom_card_year_of_service', 'Year of Service', null],
  ]),
  // Room themes have a price for a month. As everywhere, a week costs a third of it.
  ...roomThemesForRent().map(
    ({ key, name, picture, coins30d }): Cosmetic => ({
      key,
      name,
      picture,
      category: 'room_theme',
      gold: coins30d / 3,
      collection: 'basic',
    }),
  ),
];

/**
 * Built after the table is complete, with the level rewards and room themes in it, so one lookup
 * covers every category.
 */
const byKey = new Map(COSMETICS.map((cosmetic) => [cosmetic.key, cosmetic]));

/**
 * Undefined is a normal answer. The court uses it to tell cosmetics from its other rewards, which
 * have keys but no entry here.
 */
export const cosmeticOf = (key: string): Cosmetic | undefined => byKey.get(key);

/**
 * Includes cosmetics that can't be bought. The array is new on each call, but its entries are the
 * shared ones.
 */
export const cosmeticsOf = (category: StoreCategory): Cosmetic[] =>
  COSMETICS.filter((cosmetic) => cosmetic.category === category);

/**
 * The type guard carries the null check over to callers, who can use `gold` as a number. It
 * compares with null, so a price of 0 would stay in the list.
 */
export const cosmeticsForRent = (): (Cosmetic & { gold: number })[] =>
  COSMETICS.filter((cosmetic): cosmetic is Cosmetic & { gold: number } => cosmetic.gold !== null);

/**
 * Half the price in gold, rounded up, so 60,000 gold become 30,000 super coins. Rounding matters
 * for room themes, whose weekly price is a third of a monthly one and may be a fraction: 100 / 3
 * is about 33.3, half of that about 16.7, and the result 17.
 */
export const superCoinsFor = (gold: number): number => Math.ceil(gold / 2);

/**
 * Goes from the key to an asset id and from there to the record. The manifest is asked first,
 * under the alias if the key has one. Only if that yields no id does the map of store rides
 * decide, and it is asked with the key as given, not with the alias.
 */
export function assetOf(key: string): AssetRecord | null {
  const { assets, cosmetics, aliases } = manifest();
  // Several keys of rides share one animation.
  const id = cosmetics[aliases[key] ?? key]?.assetId ?? STORE_RIDE_ANIM_MAP[key];
  // Null covers two cases: no id was found for the key, or the manifest has no record under that
  // id.
  return assets[id ?? ''] ?? null;
}

/** The pictures and the animation of a cosmetic, for the store and the inventory. */
export function looksOf(
  key: string,
): Pick<StoreItem, 'previewUrl' | 'posterUrl' | 'asset' | 'bubbleStyleId'> {
  // May be undefined, since a key needs no entry in the table to have an asset. Such a key still
  // gets its asset and poster, but no style id.
  const cosmetic = cosmeticOf(key);
  const asset = assetOf(key);
  // Bubbles and mic waves are drawn in a style that has the same key as the cosmetic, so the key
  // doubles as the style id. cosmetics.test.ts checks that each listed one has its style.
  const hasStyle = cosmetic?.category === 'chat_bubble_skin' || cosmetic?.category === 'mic_theme';
  // A room theme brings its own picture, which takes precedence over the poster of an asset. With
  // neither, both URLs in the result are null.
  const posterUrl = cosmetic?.picture ?? asset?.posterUrl ?? null;
  return { previewUrl: posterUrl, posterUrl, asset, bubbleStyleId: hasStyle ? key : null };
}

/** Gives a cosmetic for some days, or without `days` for good. */
export function giveCosmetic(
  world: World,
  userId: string,
  key: string,
  source: string,
  days?: number,
): Holding {
  // The category comes from the table, so callers pass only the key and can't file a cosmetic
  // under the wrong category.
  const category = cosmeticOf(key)?.category;
  // Throws before anything is given. Code that handles keys of several kinds has to ask cosmeticOf
  // first, as grant() in court.ts does.
  if (!category) throw new Error(`There is no cosmetic "${key}"`);
  return give(world, userId, { category, key, source, days });
}
