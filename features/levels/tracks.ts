// Names and colours of the two level tracks.

import type { LevelTrack } from '@/shared/wire/progression';
import type { IconName } from '@/ui/icon';
import { type HexColor, hues } from '@/ui/theme';

export interface TrackLook {
  /** The name of the track in records and requests. */
  track: LevelTrack;
  /**
   * A typed hex colour, unlike the plain strings below.
   */
  color: HexColor;
  icon: IconName;
  /** A translation key in "common". */
  tab: 'gifterLevel' | 'popularityLevel';
  card: [string, string];
  badge: string;
  plaque: string[];
  plaqueText: string;
  title: string;
  subtitle: string;
  currency: 'gold' | 'diamonds';
  formula: string;
}

/**
 * These names differ from the values in `track`: 'gifter' stands for 'blue' and 'popular' for
 * 'pink'. Use the field, not the key, where a `LevelTrack` is expected.
 */
export type TrackName = 'gifter' | 'popular';

export const TRACKS: Record<TrackName, TrackLook> = {
  gifter: {
    track: 'blue',
    color: hues.sky[400],
    icon: 'shield',
    tab: 'gifterLevel',
    card: ['#1e3a8a', hues.slate[900]],
    badge: 'badges/level_cards/level_badge_lv3_blue_wings',
    plaque: [hues.yellow[200], hues.amber[500], hues.amber[600]],
    plaqueText: '#451a03',
    title: 'Gifter Level',
    subtitle: 'Generosity Rank',
    currency: 'gold',
    formula: '1 Coin Gifted = 1 XP',
  },
  popular: {
    track: 'pink',
    color: hues.pink[400],
    icon: 'heart',
    tab: 'popularityLevel',
    card: ['#831843', '#1e0814'],
    badge: 'badges/level_cards/level_badge_lv2_pink_crown_wings',
    plaque: ['#fbcfe8', hues.pink[400], '#be185d'],
    plaqueText: '#4a0429',
    title: 'Popularity Level',
    subtitle: 'Host Fame Rank',
    currency: 'diamonds',
    formula: '1 Diamond Received = 1 XP',
  },
};

/**
 * Must stay sorted from high to low, because the first entry that the level reaches wins. With 5
 * at the top, level 60 would come out as "Advanced" and not "Master".
 */
const RANKS: [from: number, word: string][] = [
  [50, 'Master'],
  [20, 'Elite'],
  [5, 'Advanced'],
];

/**
 * The limits are inclusive: level 19 is "Advanced" and level 20 "Elite". Below 5, no entry matches
 * and the fallback applies.
 */
export const rankWord = (level: number): string => RANKS.find(([from]) => level >= from)?.[1] ?? 'Novice';
