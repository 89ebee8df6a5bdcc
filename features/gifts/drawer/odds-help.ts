// The help text about lucky gifts.
import { formatNumber } from '@/lib/formatters';
import { LUCKY_GIFT_DAY_CAP, LUCKY_GIFT_ODDS } from '@/shared/lucky-gift-odds';
import type { HelpContent } from '@/ui/sheets/info-help-modal';

export const luckyOddsHelp: Omit<HelpContent, 'title'> = {
  subtitle: 'Server-drawn random multiplier for each gift unit sent',
  badge: '95% Combined RTP',
  stats: [
    { label: 'Sender RTP', value: '85.0%' },
    { label: 'Receiver Diamonds', value: '10.0%' },
    { label: 'House Edge', value: '5.0%' },
    { label: 'Max Multiplier', value: '500×' },
  ],
  sections: [
    {
      icon: 'gift',
      title: 'How Lucky Gifts Work',
      description:
        'When you send any gift marked with the Lucky clover, a cryptographically secure RNG draw triggers on the server for each unit.',
      points: [
        'Lucky multipliers roll independently per gift unit.',
        'Multipliers instantly multiply the coin payout credited to your wallet.',
        'Big wins (50× and up) trigger in-room floating banners.',
      ],
    },
  ],
  table: {
    headers: ['Multiplier', 'Probability'],
    rows: LUCKY_GIFT_ODDS.map(({ multiplier, name, percent }, index) => ({
      cells: [`${multiplier}× (${name})`, `${percent.toFixed(2)}%`],
      highlight: index === LUCKY_GIFT_ODDS.length - 1,
    })),
    footerNote: "Every unit roll has mathematical certainty governed by Tavrio's provably fair rules engine.",
  },
  footerNotes: [
    'Combined Return: 95.00% (85% Sender RTP + 10% Receiver Diamonds & XP).',
    `Daily net-win cap: ${formatNumber(LUCKY_GIFT_DAY_CAP)} Gold Coins per user.`,
    'Gold Coins are purely virtual entertainment currency.',
  ],
};
