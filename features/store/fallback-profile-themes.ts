import type { StoreItem } from '@/shared/wire/store';

type Row = [key: string, name: string, collection: string, gold: number, superCoins: number];

const ROWS: Row[] = [
  ['theme_cyberpunk_neon', 'Cyberpunk Neon Skyline', 'basic', 100_000, 50_000],
  ['theme_enchanted_lotus', 'Enchanted Lotus Garden', 'basic', 120_000, 60_000],
  ['theme_cosmic_nebula', 'Cosmic Nebula Realm', 'better', 160_000, 80_000],
  ['theme_sakura_twilight', 'Sakura Blossom Twilight', 'better', 150_000, 75_000],
  ['theme_golden_palace', 'Imperial Golden Palace', 'anime', 200_000, 100_000],
];

/** Used if the catalogue has no profile themes. */
export const FALLBACK_PROFILE_THEMES: StoreItem[] = ROWS.map(
  ([key, name, collection, coinCost, superCoinCost]) => ({
    id: key,
    name,
    assetKey: key,
    category: 'profile_theme',
    collection,
    coinCost,
    superCoinCost,
    durationDays: 7,
    previewUrl: key,
    posterUrl: null,
    asset: null,
    bubbleStyleId: null,
  }),
);
