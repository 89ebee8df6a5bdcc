// The five tiers of a room's rocket. Gifts in the room fuel it, and every day it starts anew.
import type { RocketTier } from './wire/room-activity';

interface Terms extends Pick<RocketTier, 'targetCoins' | 'coinPool' | 'cap' | 'perks'> {
  /** Gold for the first three places, who also get the same amount of experience. */
  top3: number[];
  /** Minimum and maximum gold for the other places. */
  audience: [min: number, max: number];
  /** For how many days the first three keep the cosmetics that they win. */
  days: number[];
}

const TERMS: Terms[] = [
  {
    targetCoins: 1_000_000,
    coinPool: 60_000,
    cap: 10,
    top3: [80_000, 60_000, 40_000],
    audience: [1_000, 10_000],
    days: [3, 2, 1],
    perks: { globalMarquee: true },
  },
  {
    targetCoins: 2_500_000,
    coinPool: 100_000,
    cap: 10,
    top3: [170_000, 125_000, 85_000],
    audience: [2_100, 21_000],
    days: [7, 3, 1],
    perks: { globalMarquee: true },
  },
  {
    targetCoins: 5_000_000,
    coinPool: 200_000,
    cap: 15,
    top3: [240_000, 180_000, 120_000],
    audience: [3_000, 30_000],
    days: [15, 7, 3],
    perks: { globalMarquee: true, pagePinMinutes: 30 },
  },
  {
    targetCoins: 10_000_000,
    coinPool: 400_000,
    cap: 15,
    top3: [340_000, 260_000, 170_000],
    audience: [4_300, 43_000],
    days: [30, 15, 7],
    perks: { globalMarquee: true, pagePinMinutes: 60, eliteTagHours: 24 },
  },
  {
    targetCoins: 20_000_000,
    coinPool: 800_000,
    cap: 15,
    top3: [640_000, 480_000, 320_000],
    audience: [8_000, 80_000],
    days: [30, 15, 7],
    perks: {
      globalMarquee: true,
      pagePinMinutes: 60,
      eliteTagHours: 24,
      globalTakeover: true,
      permanentBackground: true,
      pinAvatarHours: 24,
    },
  },
];

const FIRST_RIDE = 8;

/** Used unless the server sends tiers of its own. */
export const FALLBACK_TIERS: readonly (RocketTier &
  Required<Pick<RocketTier, 'name' | 'rewardTable' | 'rewards'>>)[] = TERMS.map(
  ({ top3, audience: [min, max], days, ...terms }, index) => {
    const tier = index + 1;
    return {
      tier,
      name: `Tier ${tier} Rocket`,
      ...terms,
      durationMs: 13_000,
      rewardTable: { top3: top3.map((gold) => ({ gold, exp: gold })), audience: { min, max } },
      iconUrl: '',
      animUrl: '',
      icon: {},
      launch: {},
      rewards: {
        frame: { key: `rocket_${tier}_avatar_frame`, days },
        bubble: { key: `rocket_${tier}_chat_bubble`, days },
        // Not the ride that is shown and granted: that is in `ROCKET_STORE_RIDES`.
        ride: { key: `store_ride_${FIRST_RIDE + index}`, days },
      },
    };
  },
);

export interface RocketStoreRide {
  key: string;
  name: string;
  anim: string;
  icon: string;
}

/** The ride that the first three win, by tier. */
export const ROCKET_STORE_RIDES: Readonly<Record<number, RocketStoreRide>> = {
  1: {
    key: 'zefa_ride_black_superbike',
    name: 'Phantom Black Superbike',
    anim: 'rides/animations/ride_black_superbike.mp4',
    icon: 'rides/icons/ride_black_superbike',
  },
  2: {
    key: 'zefa_ride_neon_spacecraft',
    name: 'Neon Spacecraft Ride',
    anim: 'rides/animations/ride_neon_spacecraft.mp4',
    icon: 'rides/icons/ride_neon_spacecraft',
  },
  3: {
    key: 'zefa_ride_green_lamborghini',
    name: 'Green Lamborghini Supercar',
    anim: 'rides/animations/ride_green_lamborghini.mp4',
    icon: 'rides/icons/ride_green_lamborghini',
  },
  4: {
    key: 'zefa_ride_golden_eagle',
    name: 'Golden Imperial Eagle Ride',
    anim: 'rides/svga/ride_golden_eagle.svga',
    icon: 'rides/icons/ride_golden_eagle',
  },
  5: {
    key: 'zefa_ride_golden_lion',
    name: 'Golden Lion Spirit Ride',
    anim: 'rides/animations/ride_golden_lion_charge.mp4',
    icon: 'rides/icons/ride_golden_lion_spirit',
  },
};
