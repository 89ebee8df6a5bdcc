// The rewards of each season, by tier. Three sets take turns. Each has a season frame in its own colours.
import type { SeasonReward, SeasonTier } from '@/shared/wire/season';

/** A reward, and for how many days a cosmetic is lent. */
export interface Prize extends SeasonReward {
  days?: number;
  items?: Prize[];
}

export interface PrizeTier extends SeasonTier {
  freeReward?: Prize;
  premiumReward?: Prize;
}

const XP_PER_TIER = 1_000;

const formatted = (amount: number) => amount.toLocaleString('en-US');
const gold = (amount: number): Prize => ({ type: 'coins', name: `${formatted(amount)} Gold`, amount });
const superCoins = (amount: number): Prize => ({
  type: 'superCoins',
  name: `${formatted(amount)} Super Coins`,
  amount,
});
const diamonds = (amount: number): Prize => ({
  type: 'diamonds',
  name: `${formatted(amount)} Diamonds`,
  amount,
});
const svip = (svipTier: number, days: number): Prize => ({
  type: 'svip_voucher',
  name: `${days}-Day SVIP ${svipTier} Card`,
  svipTier,
  days,
});

const lent =
  (category: string, what: string) =>
  (itemKey: string, name: string, days: number): Prize => ({
    type: category,
    category,
    itemKey,
    name: `${days}-Day ${name} ${what}`.trim(),
    days,
  });
const frame = lent('frame', 'Frame');
const bubble = lent('bubble', 'Bubble');
const ride = lent('ride', '');
const wave = lent('mic_wave', 'Wave');

const withGold = (amount: number, item: Prize): Prize => ({
  type: 'bundle',
  name: `${formatted(amount)} Gold + ${item.name}`,
  items: [gold(amount), item],
});

export interface LineUp {
  name: string;
  free: Prize[];
  premium: Prize[];
}

export const LINE_UPS: LineUp[] = [
  {
    name: 'Neon Eclipse',
    free: [
      gold(20_000),
      gold(30_000),
      superCoins(200),
      frame('frame_rose_gold_ornate', 'Rose Gold Ornate', 1),
      bubble('store_b3', 'Cyber Bolt', 3),
      gold(60_000),
      diamonds(1_500),
      wave('neon-pulse', 'Neon Pulse', 3),
      gold(100_000),
      superCoins(1_000),
    ],
    premium: [
      withGold(200_000, frame('frame_crystal_fire_palace', 'Crystal Palace', 3)),
      gold(250_000),
      withGold(300_000, {
        ...frame('frame_season_s1_blue_purple', 'Season', 60),
        // Clients recognise the first season's frame by this category.
        category: 'season_frame',
      }),
      withGold(300_000, ride('zefa_ride_black_superbike', 'Black Superbike', 3)),
      withGold(400_000, bubble('store_b5', 'Synth Star', 15)),
      svip(2, 3),
      withGold(500_000, wave('lightning-ring', 'Lightning Ring', 15)),
      superCoins(20_000),
      withGold(600_000, ride('ride_neon_spacecraft', 'Neon Spacecraft', 15)),
      withGold(700_000, bubble('zefa_bubble_aurora_borealis', 'Aurora', 30)),
      withGold(800_000, frame('frame_rose_gold_ornate', 'Rose Gold Ornate', 7)),
      withGold(900_000, ride('ride_gold_sports_car', 'Gold Sports Car', 30)),
      withGold(1_000_000, frame('frame_red_gold_dragon', 'Red Gold Dragon', 30)),
      superCoins(60_000),
      withGold(2_000_000, frame('frame_pink_gold_fire_wings', 'Pink Gold Fire Wings', 30)),
    ],
  },
  {
    name: 'Emerald Monsoon',
    free: [
      gold(20_000),
      bubble('store_a3', 'Mint Garden', 3),
      gold(40_000),
      superCoins(300),
      frame('frame_gold_green_curtain_flame', 'Emerald Flame', 3),
      gold(60_000),
      wave('soft-glow', 'Soft Glow', 7),
      diamonds(2_000),
      gold(100_000),
      superCoins(1_000),
    ],
    premium: [
      withGold(200_000, frame('frame_season_s2_emerald_monsoon', 'Monsoon', 60)),
      gold(250_000),
      withGold(300_000, bubble('zefa_bubble_gold_green_leaves', 'Jade and Gold', 15)),
      withGold(300_000, ride('zefa_ride_green_lamborghini', 'Green Supercar', 7)),
      superCoins(15_000),
      withGold(400_000, wave('cosmic-pulse', 'Cosmic Pulse', 15)),
      svip(3, 3),
      withGold(500_000, frame('frame_gold_music_notes', 'Golden Melody', 15)),
      gold(650_000),
      withGold(700_000, ride('zefa_ride_egyptian_cat', 'Sacred Cat of the Nile', 15)),
      superCoins(30_000),
      withGold(900_000, frame('frame_ruby_gold_wreath', 'Ruby Wreath', 30)),
      withGold(1_000_000, bubble('zefa_bubble_royal_sapphire', 'Royal Sapphire', 30)),
      superCoins(60_000),
      withGold(2_000_000, ride('zefa_ride_golden_lion', 'Golden Lion Spirit', 30)),
    ],
  },
  {
    name: 'Saffron Festival',
    free: [
      gold(20_000),
      wave('heartbeat', 'Heartbeat', 3),
      gold(40_000),
      bubble('store_a4', 'Sunset Glow', 7),
      superCoins(400),
      gold(60_000),
      frame('frame_cricket_gold', 'Cricket Champion', 3),
      diamonds(2_000),
      gold(100_000),
      superCoins(1_000),
    ],
    premium: [
      withGold(200_000, frame('frame_season_s3_saffron_festival', 'Festival', 60)),
      gold(250_000),
      withGold(300_000, wave('fire-pulse', 'Fire Pulse', 15)),
      withGold(300_000, bubble('zefa_bubble_gold_red_roses', 'Crimson Rose', 15)),
      superCoins(15_000),
      withGold(400_000, ride('zefa_ride_vintage_pink_car', 'Pink Cabriolet', 15)),
      svip(3, 3),
      withGold(500_000, frame('frame_gold_starry_halo', 'Starry Halo', 15)),
      gold(650_000),
      withGold(700_000, wave('gold-aura', 'Gold Aura', 30)),
      superCoins(30_000),
      withGold(900_000, frame('frame_gold_lion_crest', 'Lion Crest', 30)),
      withGold(1_000_000, bubble('zefa_bubble_dragon_flame', 'Dragon Flame', 30)),
      superCoins(60_000),
      withGold(2_000_000, frame('frame_gold_wings_heart', 'Winged Heart', 30)),
    ],
  },
];

export const lineUpOf = (seasonNumber: number): LineUp => LINE_UPS[(seasonNumber - 1) % LINE_UPS.length]!;

export const tiersOf = (seasonNumber: number): PrizeTier[] => {
  const { free, premium } = lineUpOf(seasonNumber);
  return premium.map((premiumReward, index) => ({
    tier: index + 1,
    xpRequired: (index + 1) * XP_PER_TIER,
    freeReward: free[index],
    premiumReward,
  }));
};

export const tierAt = (xp: number): number => Math.floor(xp / XP_PER_TIER);
