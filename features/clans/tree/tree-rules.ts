import type { HelpContent } from '@/ui/sheets/info-help-modal';

export const TREE_RULES: HelpContent = {
  title: 'Wishing Tree Guide & Rewards',
  subtitle: 'Water daily · Grow tree stages · Harvest Gold',
  badge: '5 Tree Stages',
  stats: [
    { label: 'Daily Water', value: '1x / Day', color: '#4ade80', borderColor: '#22c55e' },
    { label: 'Top Reward', value: '30,000 Gold', color: '#fbbf24' },
    { label: 'Reset Day', value: 'Mon 00:00 IST', color: '#7dd3fc', borderColor: '#38bdf8' },
  ],
  sections: [
    {
      icon: 'water',
      iconColor: '#38bdf8',
      title: 'Daily Watering Rewards',
      description:
        'Every member can water the tree once per IST day. The Gold reward increases with each stage:',
      points: [
        'Stage 1: 10,000 Gold Coins / day',
        'Stage 2: 15,000 Gold Coins / day',
        'Stage 3: 20,000 Gold Coins / day',
        'Stage 4: 25,000 Gold Coins / day',
        'Stage 5: 30,000 Gold Coins / day (Max Stage)',
      ],
    },
    {
      icon: 'gift',
      iconColor: '#c084fc',
      title: 'Stage Milestone Trials',
      description:
        'Whenever the tree reaches a new stage, members who watered at least 3 days can claim random store cosmetic trials:',
      points: [
        'Stage 1 to 2: 3-Day Trial Random Store Item',
        'Stage 2 to 3: 5-Day Trial Random Store Item',
        'Stage 3 to 4: 7-Day Trial Random Store Item',
        'Stage 4 to 5: 10-Day Trial Random Store Item',
      ],
    },
    {
      icon: 'trophy',
      iconColor: '#fbbf24',
      title: 'Leaderboards & Weekly Growth',
      description:
        "Compete on 'Our Gardeners' to see top family waterers, and propel your family to #1 on the global Lifetime Families podium.",
    },
  ],
  footerNotes: [
    'The tree resets every Monday at 00:00:00 IST for a fresh growth cycle.',
    'Watering rewards credit directly to your Gold wallet.',
    'Gold Coins are purely virtual entertainment currency.',
  ],
};
