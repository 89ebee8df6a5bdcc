// The cards of the games tab, in their order. Some games have other ids in the rest of the application.
import { GAME_ICONS } from '@/features/room-activities/game-icons';
import type { IconName } from '@/ui/icon';
import { colors, type HexColor } from '@/ui/theme';

export type MatchGameId =
  'pool' | 'viru' | 'carrom' | 'ludo' | 'draw' | 'teen-patti' | 'who-is-the-spy' | 'trivia';

export const QUICK_MATCHES: { id: MatchGameId; label: string }[] = [
  { id: 'pool', label: 'Pool' },
  { id: 'viru', label: 'VIRU' },
  { id: 'carrom', label: 'Carrom' },
  { id: 'ludo', label: 'Ludo' },
  { id: 'draw', label: 'Draw' },
  { id: 'teen-patti', label: 'Teen Patti' },
  { id: 'who-is-the-spy', label: 'Spy' },
];

export type LuckyGameId =
  'greedy' | 'hotgreedy' | 'luckyfruit' | 'spin77' | 'mysterybox' | 'gemcascade' | 'crashrocket';

export interface LuckyCard {
  id: LuckyGameId;
  title: string;
  badge: string;
  icon: number;
  /** Light and dark colour of the background. */
  colors: readonly [HexColor, HexColor];
}

export const LUCKY_CARDS: LuckyCard[] = [
  { id: 'greedy', title: 'Vodiza', badge: 'HOT', icon: GAME_ICONS.greedy!, colors: ['#12B886', '#0B3B4A'] },
  {
    id: 'hotgreedy',
    title: 'Zed Evovuz',
    badge: 'HOT 🔥',
    icon: GAME_ICONS['hot-greedy']!,
    colors: ['#FF7A1F', '#5A0F24'],
  },
  {
    id: 'luckyfruit',
    title: 'Zuziv Urudi',
    badge: '45×',
    icon: GAME_ICONS['fruit-slot']!,
    colors: ['#FF5FA2', '#4A1060'],
  },
  {
    id: 'spin77',
    title: '77 Deza',
    badge: 'JACKPOT',
    icon: GAME_ICONS['lucky-wheel']!,
    colors: [colors.status.warning, '#6B1418'],
  },
  {
    id: 'mysterybox',
    title: 'Mystery Box',
    badge: '50×',
    icon: GAME_ICONS['mystery-box']!,
    colors: ['#B26BFF', '#2C0F6B'],
  },
  {
    id: 'gemcascade',
    title: 'Zer Edodari',
    badge: 'NEW',
    icon: GAME_ICONS['gem-cascade']!,
    colors: ['#3FA9FF', '#231274'],
  },
  {
    id: 'crashrocket',
    title: 'Zevuv Udoriv',
    badge: '50×',
    icon: GAME_ICONS['crash-rocket']!,
    colors: ['#7C6BFF', '#12104A'],
  },
];

export interface Hero {
  title: string;
  tagline: string;
  description: string;
  badges: { icon: IconName; text: string }[];
  icon: number;
  banner: number;
  /** Another image for right-to-left languages, if `banner` contains digits and can't be mirrored. */
  rightToLeftBanner?: number;
  /** Colours of the button and the card's border. */
  colors: readonly [HexColor, HexColor];
}

const players = (text: string) => ({ icon: 'people', text }) as const;
const modes = (text: string) => ({ icon: 'flash', text }) as const;

export const TEEN_PATTI: Hero = {
  title: 'TEEN PATTI',
  tagline: 'Classic 3-Card Table Clash',
  description: 'Blind bets, Chaal, and high-stakes Showdowns on luxury velvet felt. Classic & Muflis rules.',
  badges: [players('2 - 6 Players'), modes('Classic & Muflis'), { icon: 'sparkles', text: 'Blind & Chaal' }],
  icon: GAME_ICONS['teen-patti']!,
  banner: require('@/assets/games/banners/hero_teen_patti.webp'),
  colors: ['#FF5A5F', '#B3123F'],
};

export const BLIND_DATE: Hero = {
  title: 'BLIND DATE',
  tagline: 'Mystery 1v1 Voice Dates',
  description: '15-minute veiled voice dates with mystery partner. Reveal and match without showing profile.',
  badges: [
    { icon: 'sparkles', text: '1v1 Mystery Voice' },
    { icon: 'heart', text: 'Veiled Dates' },
  ],
  icon: GAME_ICONS['blind-date']!,
  banner: require('@/assets/games/banners/hero_blind_date.webp'),
  colors: ['#FF6FB5', '#C21E7A'],
};

interface CasualGame extends Hero {
  id: MatchGameId;
  /** The name on the button, if the first word of the title doesn't fit. */
  short?: string;
  hasRanks: boolean;
}

export const CASUAL_GAMES: CasualGame[] = [
  {
    id: 'pool',
    title: '8-BALL POOL',
    tagline: 'Realistic Physics 1v1 Arena',
    description: 'Casual straight pockets or Pro call-pocket. Spin, aim, and bank your way to victory.',
    badges: [players('1v1 Head to Head'), modes('Casual & Pro Call')],
    icon: GAME_ICONS.pool!,
    banner: require('@/assets/games/banners/hero_pool.webp'),
    rightToLeftBanner: require('@/assets/games/banners/hero_pool_turned.webp'),
    colors: ['#34D399', '#047857'],
    hasRanks: true,
  },
  {
    id: 'viru',
    title: 'VIRU',
    tagline: 'High-Stakes 4-Player Card Clash',
    description: 'Match colours and numbers, chain your action cards, and never forget to call out VIRU!',
    badges: [players('2 - 4 Players'), modes('Classic & Stacking')],
    icon: GAME_ICONS.viru!,
    banner: require('@/assets/games/banners/hero_viru.webp'),
    rightToLeftBanner: require('@/assets/games/banners/hero_viru_turned.webp'),
    colors: ['#FF8A3D', '#D42A4B'],
    hasRanks: true,
  },
  {
    id: 'carrom',
    title: 'CARROM CLUB',
    tagline: 'Classic Board Striker Action',
    description: 'Precision striker aiming, Queen cover rules, and point matches on high-res wood board.',
    badges: [players('2 - 4 Players'), modes('Casual & Queen Cover')],
    icon: GAME_ICONS.carrom!,
    banner: require('@/assets/games/banners/hero_carrom.webp'),
    colors: [colors.accent.gold, '#C2680C'],
    hasRanks: true,
  },
  {
    id: 'ludo',
    title: 'LUDO PARTY',
    tagline: 'Roll the Dice, Race to Victory',
    description: 'Classic 4-token home run or Quick 1-token blitz with live room voice cheer and banter.',
    badges: [players('2 - 4 Players'), modes('Classic & Quick Blitz')],
    icon: GAME_ICONS.ludo!,
    banner: require('@/assets/games/banners/hero_ludo.webp'),
    colors: ['#5B9BFF', '#2345C9'],
    hasRanks: true,
  },
  {
    id: 'draw',
    title: 'GUESS MY DRAWING',
    tagline: 'Sketch Fast, Guess Faster',
    description:
      'Take turns drawing a secret word while everyone races to guess it. Letter hints reveal as time runs out.',
    badges: [players('2 - 8 Players'), modes('Classic & No Hints')],
    icon: GAME_ICONS.draw!,
    banner: require('@/assets/games/banners/hero_draw.webp'),
    colors: ['#C084FC', '#7C2FE0'],
    hasRanks: false,
  },
  {
    id: 'who-is-the-spy',
    title: 'WHO IS THE SPY',
    short: 'SPY',
    tagline: 'Bluff, Describe, Catch the Spy',
    description:
      'Everybody has the same word, but one. Give clues in turn, listen closely, and vote the spy out.',
    badges: [players('4 - 8 Players'), { icon: 'mic', text: 'Clues by Voice or Chat' }],
    icon: GAME_ICONS['who-is-the-spy']!,
    banner: require('@/assets/games/banners/hero_spy.webp'),
    colors: ['#FFB23C', '#8A2C9E'],
    hasRanks: false,
  },
  {
    id: 'trivia',
    title: 'TRIVIA QUIZ',
    short: 'TRIVIA',
    tagline: 'Ten Questions, Fastest Mind Wins',
    description:
      'Science, history, pop culture, sports: answer live against the whole room. Quick answers score more.',
    badges: [players('2+ Players'), modes('15 Seconds a Question')],
    icon: GAME_ICONS.trivia!,
    banner: require('@/assets/games/banners/hero_trivia.webp'),
    colors: ['#38C6E8', '#4A2FC4'],
    hasRanks: false,
  },
];
