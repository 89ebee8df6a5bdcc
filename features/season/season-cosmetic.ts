// Finds out what a season reward looks like. Records name it in many ways: by a store key, a path, a category
// or a word in the name. In the first season, some can only be recognised by their tier.
import { env } from '@/config/env';
import { byKey } from '@/shared/key-table';
import type { SeasonReward } from '@/shared/wire/season';

export interface SeasonCosmetic {
  type: 'currency' | 'frame' | 'bubble' | 'ride' | 'background' | 'mic_wave' | 'emoji';
  assetUrl: string;
  /** Only for rides. */
  iconUrl?: string;
  title: string;
  isCurrency: boolean;
}

const SEASON_FRAME = 'frames/season/frame_season_s1_blue_purple';
const ROSE_GOLD = 'frames/avatar_animated_svga/frame_rose_gold_ornate';
const FIRE_WINGS = 'frames/avatar_animated_svga/frame_pink_gold_fire_wings';
const RED_DRAGON = 'frames/avatar_animated_svga/frame_red_gold_dragon';
const PALACE = 'frames/avatar_animated_svga/frame_crystal_fire_palace';
const BEACH = 'room/backgrounds/static/bg_beach_sunny';
const POPPER = 'emojis/lucky/party-popper';

/** Each line is an asset, followed by the item keys that mean it. */
export const SEASON_ITEM_ASSET_MAP = byKey({
  'rides/animations/ride_black_superbike': 'zefa_ride_black_superbike ride_phoenix',
  'rides/animations/ride_neon_spacecraft': 'zefa_ride_neon_spacecraft ride_hoverboard',
  'rides/animations/ride_green_lamborghini': 'zefa_ride_green_lamborghini ride_cyber_cruiser',
  'rides/svga/ride_platinum_maserati': 'zefa_ride_platinum_maserati',
  'rides/animations/ride_gold_sports_car': 'ride_sports_car',
  [SEASON_FRAME]: 'frame_season_s1 frame_cyber_pulse',
  [ROSE_GOLD]: 'frame_neon_circle',
  [FIRE_WINGS]: 'frame_neon_wings',
  [RED_DRAGON]: 'frame_gold_dragon',
  [PALACE]: 'store_frame_better_1',
  store_b3: 'bubble_neon_glow',
  store_b5: 'bubble_cyber',
  [BEACH]: 'theme_neon_night',
  'neon-pulse': 'mic_neon_wave',
  [POPPER]: 'emoji_neon',
});

/** Each line is an icon, followed by the rides that it stands for. */
export const SEASON_RIDE_ICON_MAP = byKey({
  'rides/icons/ride_neon_spacecraft':
    'rides/animations/ride_neon_spacecraft zefa_ride_neon_spacecraft ride_hoverboard',
  'rides/icons/ride_black_superbike':
    'rides/animations/ride_black_superbike zefa_ride_black_superbike ride_phoenix',
  'rides/icons/ride_green_lamborghini':
    'rides/animations/ride_green_lamborghini zefa_ride_green_lamborghini ride_cyber_cruiser',
  'rides/icons/ride_gold_sports_car': 'rides/animations/ride_gold_sports_car ride_sports_car',
  'rides/icons/ride_black_maserati': 'zefa_ride_platinum_maserati',
  'rides/icons/ride_bestie_red_car': 'zefa_ride_vintage_pink_car',
  'rides/icons/ride_egyptian_cat': 'zefa_ride_egyptian_cat',
  'rides/icons/ride_golden_eagle': 'zefa_ride_golden_eagle',
  'rides/icons/ride_golden_lion_spirit': 'zefa_ride_golden_lion',
  'rides/icons/ride_neon_cruise_ship': 'store_ride_1',
  'rides/icons/ride_red_carpet_car': 'store_ride_6',
});

const SPACECRAFT = ['rides/animations/ride_neon_spacecraft', 'rides/icons/ride_neon_spacecraft'] as const;

/** The item that represents a reward. In a bundle, this is the first one that isn't gold. */
export function mainItemOf(reward?: SeasonReward | null): SeasonReward | null {
  if (!reward) return null;
  const { type, items } = reward;
  if (type !== 'bundle' || !Array.isArray(items) || items.length === 0) return reward;
  return items.find((item) => item?.type !== 'coins' && item?.type !== 'gold') ?? items[0] ?? null;
}

/** Currencies have no preview. */
const CURRENCIES = new Set([
  'coins',
  'gold',
  'superCoins',
  'super_coins',
  'diamond',
  'diamonds',
  'svip_voucher',
]);

const cosmeticOf =
  (type: SeasonCosmetic['type']) =>
  (assetUrl: string, title: string, iconUrl?: string): SeasonCosmetic => ({
    type,
    assetUrl,
    title,
    isCurrency: false,
    ...(iconUrl && { iconUrl }),
  });
const frame = cosmeticOf('frame');
const ride = cosmeticOf('ride');

const superbike = () =>
  ride('rides/animations/ride_black_superbike', '3-Day Black Superbike', 'rides/icons/ride_black_superbike');
const sportsCar = () =>
  ride(
    'rides/animations/ride_gold_sports_car',
    '30-Day Gold Sports Car Trial',
    'rides/icons/ride_gold_sports_car',
  );

// Keys that mean one of the two rides above.
const SUPERBIKE = ['zefa_ride_black_superbike', 'ride_phoenix', 'rides/animations/ride_black_superbike'];
const SPORTS_CAR = [
  'zefa_ride_platinum_maserati',
  'ride_sports_car',
  'rides/animations/ride_gold_sports_car',
];
/** The categories of frames. */
const FRAMES = ['frame', 'animated_frame', 'better_frame', 'anime_frame', 'store_frame', 'basic_frame'];

const text = (value: unknown) => (typeof value === 'string' ? value : '');

function frameAsset(source: string): string {
  if (!source) return ROSE_GOLD;
  // Records that still name the former host of the assets mean the first season's frame.
  const isOnFormerHost = env.legacyAssetHost !== '' && source.includes(env.legacyAssetHost);
  if (isOnFormerHost || source.includes('s1.svga') || source.includes('frame_season_s1')) return SEASON_FRAME;
  return SEASON_ITEM_ASSET_MAP[source] ?? source;
}

/**
 * The first matching rule counts. In the first season, some tiers have a fixed reward, whatever their record
 * says. For other seasons pass 0 as `tier`.
 */
export function resolveSeasonCosmetic(
  reward: SeasonReward | null | undefined,
  tier: number,
): SeasonCosmetic | null {
  const mainItem = mainItemOf(reward);
  if (!mainItem) return null;
  const [key, category, named] = [text(mainItem.itemKey), text(mainItem.category), text(mainItem.name)];
  const name = named.toLowerCase();
  const mentions = (word: string) => name.includes(word) || key.includes(word);
  const mapped = (otherwise: string) => (SEASON_ITEM_ASSET_MAP[key] ?? key) || otherwise;

  if (CURRENCIES.has(mainItem.type))
    return { type: 'currency', assetUrl: '', title: named || 'Currency', isCurrency: true };
  if (tier === 1 || key === 'store_frame_better_1' || key === PALACE)
    return frame(PALACE, '3-Day Crystal Palace Frame');
  if (tier === 3 || category === 'season_frame' || key === 'frame_season_s1')
    return frame(SEASON_FRAME, '60-Day Season Frame Trial');
  if (tier === 4) {
    const isRide =
      ['ride', 'store_ride'].includes(category) || SUPERBIKE.includes(key) || name.includes('ride');
    return isRide ? superbike() : frame(ROSE_GOLD, '1-Day Rose Gold Ornate Frame');
  }
  if (SUPERBIKE.includes(key)) return superbike();
  if (tier === 11) return frame(ROSE_GOLD, '7-Day Rose Gold Ornate Frame');
  if (tier === 12 || SPORTS_CAR.includes(key)) return sportsCar();
  if (tier === 13) return frame(RED_DRAGON, '30-Day Red Gold Dragon Frame');
  if (tier === 15) return frame(FIRE_WINGS, '30-Day Pink Gold Fire Wings Frame');

  if (FRAMES.includes(category) || mentions('frame'))
    return frame(frameAsset(text(mainItem.previewUrl) || key), named || 'Season Frame');
  if (['bubble', 'chat_bubble_skin'].includes(category) || mentions('bubble'))
    return cosmeticOf('bubble')(mapped('store_b3'), named || 'Chat Bubble');
  if (['ride', 'store_ride', 'entrance_animation'].includes(category) || mentions('ride')) {
    const asset = mapped(SPACECRAFT[0]);
    const icon = SEASON_RIDE_ICON_MAP[asset] ?? SEASON_RIDE_ICON_MAP[key] ?? SPACECRAFT[1];
    return ride(asset, named || 'Entrance Ride', icon);
  }
  if (category === 'room_theme' || key.includes('theme'))
    return cosmeticOf('background')(mapped(BEACH), named || 'Room Theme');
  if (['mic_wave', 'mic_theme'].includes(category) || key.includes('wave'))
    return cosmeticOf('mic_wave')(mapped('neon-pulse'), named || 'Mic Wave');
  if (category === 'emoji_pack' || key.includes('emoji'))
    return cosmeticOf('emoji')(mapped(POPPER), named || 'Emoji Pack');
  return ride(key || 'zefa_ride_neon_spacecraft', named || 'Season Reward', SPACECRAFT[1]);
}
