import type { HelpContent } from '@/ui/sheets/info-help-modal';
import { hues } from '@/ui/theme';

export const bountyRules: HelpContent = {
  title: "Vovar's Bounty Rules & Squad",
  subtitle: 'Weekly room gift turnover · 15% Gold return',
  badge: '15% Return',
  stats: [
    { label: 'Community Return', value: '15.0%', color: hues.amber[400], borderColor: hues.amber[400] },
    { label: 'Tiers', value: '20 Milestones', color: hues.sky[300], borderColor: hues.sky[400] },
    {
      label: 'Weekly Reset',
      value: 'Sun 11:59 PM IST',
      color: hues.green[400],
      borderColor: hues.green[500],
    },
  ],
  sections: [
    {
      icon: 'gift',
      iconColor: hues.pink[500],
      title: '1. Universal Gift Turnover',
      description:
        "Every gift sent in this room by any participant contributes toward the room's weekly turnover target.",
    },
    {
      icon: 'time',
      iconColor: hues.sky[400],
      title: '2. Weekly Sunday Reset',
      description:
        'Progress resets every Sunday at 11:59:59 PM IST. Unclaimed milestone rewards are automatically credited.',
    },
    {
      icon: 'flame',
      iconColor: hues.amber[500],
      title: '3. 15% Community Return',
      description:
        'Exactly 15% of the target turnover is returned as Gold Coins across 20 tiers to room hosts and partners.',
    },
    {
      icon: 'people',
      iconColor: hues.purple[500],
      title: '4. Partner Squad & Multi-Room',
      description:
        'Room owners can assign trusted friends and co-hosts as squad partners to share milestone rewards.',
      points: [
        'Partners share proportional gold coin payouts.',
        'You can be a squad partner in multiple rooms simultaneously.',
      ],
    },
  ],
  footerNotes: ['Turnover is tallied continuously in real-time.', 'Gold Coins have zero cash value.'],
};
