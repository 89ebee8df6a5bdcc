// The games with matchmaking.
import { hues } from '@/ui/theme';

/**
 * What the launch sheet shows for a game, together with the defaults for its search request.
 */
export interface LaunchGame {
  title: string;
  subtitle: string;
  icon: string;
  /**
   * Must be written as `#rrggbb`, because the hero appends two alpha digits to it.
   */
  color: string;
  /**
   * Display text only, shown in capitals.
   */
  tag: string;
  /** A fixed number shown beside the live dot. It isn't counted. */
  playersLive: number;
  /**
   * Independent of `tag`: carrom has 2 here, while its tag says 2 - 4 Players.
   */
  seats: 2 | 4;
  /**
   * Sent with the search unless the sheet was opened with a mode of its own.
   */
  mode: string;
  /** In gold; 0 for a free match. */
  stake: number;
  /**
   * React Native's bundler turns `require` of an image into a number, and needs a literal path for
   * it.
   */
  banner: number;
}

/**
 * The keys are the `gameType` values that callers pass. `pool` must stay, as it is the fallback:
 * an unlisted type such as `chess` gets its entry. The lookup uses `Object.hasOwn`, so a type like
 * `constructor` also ends there instead of finding something inherited from the prototype. Only
 * `draw` has a stake, so it alone shows the entry fee and searches with a buy-in of 100.
 */
const games: Record<string, LaunchGame> = {
  pool: {
    title: '8-BALL POOL',
    subtitle: 'Realistic Cue Sports 1v1',
    icon: '🎱',
    color: hues.emerald[500],
    tag: '1v1 Head to Head',
    playersLive: 428,
    seats: 2,
    mode: 'casual',
    stake: 0,
    banner: require('@/assets/games/banners/hero_pool.webp'),
  },
  viru: {
    title: 'VIRU',
    subtitle: 'High-Stakes 4-Player Clash',
    icon: '🃏',
    color: hues.red[500],
    tag: '2 - 4 Players',
    playersLive: 672,
    seats: 4,
    mode: 'classic',
    stake: 0,
    banner: require('@/assets/games/banners/hero_viru.webp'),
  },
  carrom: {
    title: 'CARROM CLUB',
    subtitle: 'Classic Board Striker Action',
    icon: '🎯',
    color: hues.amber[500],
    tag: '2 - 4 Players',
    playersLive: 395,
    seats: 2,
    mode: 'casual',
    stake: 0,
    banner: require('@/assets/games/banners/hero_carrom.webp'),
  },
  ludo: {
    title: 'LUDO PARTY',
    subtitle: 'Multiplayer Voice Dice Race',
    icon: '🎲',
    color: hues.blue[500],
    tag: '2 - 4 Players',
    playersLive: 814,
    seats: 4,
    mode: 'classic',
    stake: 0,
    banner: require('@/assets/games/banners/hero_ludo.webp'),
  },
  'who-is-the-spy': {
    title: 'WHO IS THE SPY',
    subtitle: 'Bluff, Describe, Catch the Spy',
    icon: '🕵️',
    color: hues.amber[500],
    tag: '4 - 8 Players',
    playersLive: 210,
    seats: 4,
    mode: 'classic',
    stake: 0,
    banner: require('@/assets/games/banners/hero_spy.webp'),
  },
  draw: {
    title: 'GUESS MY DRAWING',
    subtitle: 'Sketch Fast, Guess Faster',
    icon: '🎨',
    color: hues.pink[500],
    tag: '2 - 8 Players',
    playersLive: 340,
    seats: 2,
    mode: 'classic',
    stake: 100,
    banner: require('@/assets/games/banners/hero_draw.webp'),
  },
  trivia: {
    title: 'TRIVIA QUIZ',
    subtitle: 'Realtime Multi-Category Battle',
    icon: '🧠',
    color: hues.purple[500],
    tag: 'Multiplayer',
    playersLive: 290,
    seats: 2,
    mode: 'classic',
    stake: 0,
    banner: require('@/assets/games/banners/hero_trivia.webp'),
  },
  'teen-patti': {
    title: 'TEEN PATTI',
    subtitle: 'Classic 3-Card Table Clash',
    icon: '🃏',
    color: hues.amber[500],
    tag: '2 - 6 Players',
    playersLive: 540,
    seats: 4,
    mode: 'classic',
    stake: 0,
    banner: require('@/assets/games/banners/hero_teen_patti.webp'),
  },
};

/** Unknown games look like pool. */
export const launchGameOf = (gameType: string): LaunchGame =>
  Object.hasOwn(games, gameType) ? games[gameType]! : games.pool!;
