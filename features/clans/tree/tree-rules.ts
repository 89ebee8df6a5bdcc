import type { HelpContent } from '@/ui/sheets/info-help-modal';
import { hues } from '@/ui/theme';

export const TREE_RULES: HelpContent = {
  title: 'Wishing Tree Guide & Rewards',
  subtitle: 'Water daily · Grow tree stages · Harvest Gold',
  badge: '5 Tree Stages',
  stats: [
    { label: 'Daily Water', value: '1x / Day', color: hues.green[400], borderColor: hues.green[500] },
    { label: 'Top Reward', value: '30,000 Gold', color: hues.amber[400] },
    { label: 'Reset Day', value: 'Mon 00:00 IST', color: hues.sky[300], borderColor: hues.sky[400] },
  ],
  sections: [
    {
      icon: 'water',
      iconColor: hues.sky[400],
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
      iconColor: hues.purple[400],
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
      iconColor: hues.amber[400],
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
