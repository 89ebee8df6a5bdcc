import type { ImageSource } from 'expo-image';

export interface TableGameMode {
  id: string;
  label: string;
  badge?: string;
  description: string;
  art?: ImageSource;
}

const ludoModes: TableGameMode[] = [
  { id: 'classic', label: 'CLASSIC', description: 'All 4 tokens home to win. Extra roll on 6.' },
  {
    id: 'quick',
    label: 'QUICK',
    badge: '1-TOKEN WIN',
    description: 'Crash 1 opponent to unblock. First home wins.',
  },
];

const modes: Record<string, TableGameMode[]> = {
  ludo: [
    { ...ludoModes[0]!, art: require('@/assets/games/tables/ludo-classic.webp') },
    { ...ludoModes[1]!, art: require('@/assets/games/tables/ludo-quick.webp') },
  ],
  pool: [
    {
      id: 'casual',
      label: 'CASUAL',
      description: 'No calling: any legal ball you pocket keeps your turn.',
      art: require('@/assets/games/tables/pool-casual.webp'),
    },
    {
      id: 'pro',
      label: 'PRO',
      badge: 'Call Pocket',
      description: 'Call a pocket before every shot. The 8-ball must drop in it.',
      art: require('@/assets/games/tables/pool-pro.webp'),
    },
  ],
  carrom: [
    {
      id: 'casual',
      label: 'CASUAL',
      description: 'Queen scores at once. A foul returns a coin.',
      art: require('@/assets/games/tables/carrom-casual.webp'),
    },
    {
      id: 'pro',
      label: 'PRO',
      badge: 'PRO RULES',
      description: 'Queen must be covered or it comes back. A foul returns a coin.',
      art: require('@/assets/games/tables/carrom-pro.webp'),
    },
  ],
  viru: [
    {
      id: 'classic',
      label: 'CLASSIC',
      description: 'Standard matching rules.',
      art: require('@/assets/games/tables/viru-classic.webp'),
    },
    {
      id: 'stacking',
      label: 'STACKING',
      badge: '+2 CHAIN',
      description: 'Chain Draw 2 cards.',
      art: require('@/assets/games/tables/viru-stacking.webp'),
    },
  ],
  'teen-patti': [
    {
      id: 'classic',
      label: 'CLASSIC',
      description: 'Trail, Pure Sequence, Flush, Pair.',
      art: require('@/assets/games/tables/teen-patti-classic.webp'),
    },
    {
      id: 'muflis',
      label: 'MUFLIS',
      badge: 'REVERSE',
      description: 'Lowest hand wins the pot.',
      art: require('@/assets/games/tables/teen-patti-muflis.webp'),
    },
  ],
  'who-is-the-spy': [
    {
      id: 'classic',
      label: 'CLASSIC',
      description: 'Spy gets a similar word. Social deduction.',
      art: require('@/assets/games/tables/who-is-the-spy-classic.webp'),
    },
    {
      id: 'blank',
      label: 'BLANK SPY',
      badge: 'HARD',
      description: 'Spy gets no word at all. Pure bluffing.',
      art: require('@/assets/games/tables/who-is-the-spy-blank.webp'),
    },
  ],
  'guess-my-drawing': [
    {
      id: 'classic',
      label: 'CLASSIC',
      description: 'Draw and guess with letter hints enabled.',
      art: require('@/assets/games/tables/guess-my-drawing-classic.webp'),
    },
    {
      id: 'hard',
      label: 'NO HINTS',
      badge: 'HARD',
      description: 'No letter hints revealed during turn.',
      art: require('@/assets/games/tables/guess-my-drawing-hard.webp'),
    },
  ],
};

/** Unknown games use the modes of Ludo. */
export const modesOf = (gameType: string): TableGameMode[] =>
  Object.hasOwn(modes, gameType) ? modes[gameType]! : ludoModes;
