/*
 * Holds the fixed texts of a help view about the rocket: a few key facts, sections with bullet
 * points, and closing notes. Nothing is calculated or read from settings, so a change to the rules
 * elsewhere doesn't reach these texts.
 */
import type { HelpContent } from '@/ui/sheets/info-help-modal';

/**
 * The daily reset is mentioned in the stats and in two of the footer notes, so a new time has to
 * be entered in each. What falls is called Lucky Pockets, red packets or packets here, while the
 * rain and its result speak of lucky bags; a search for one term misses the others.
 */
export const SUPER_ROCKET_HELP: HelpContent = {
  title: 'Super Rocket Rules & Rewards',
  subtitle: 'Platform-wide gift milestones · Daily Gold rainfall',
  badge: '100% Free Rain',
  stats: [
    { label: 'Daily Reset', value: '23:59 IST' },
    { label: 'Milestones', value: 'Multi-Tier' },
    { label: 'Reward Currency', value: 'Gold Coins' },
    { label: 'Rain Access', value: 'All Rooms' },
  ],
  sections: [
    {
      icon: 'rocket',
      title: 'Fueling the Super Rocket',
      description:
        'Gifts sent across all voice rooms contribute fuel towards platform-wide Super Rocket milestones.',
      points: [
        'Every gift sent in any public or private room adds energy to the central rocket.',
        'Track real-time fuel progress directly on the launchpad meter.',
      ],
    },
    {
      icon: 'gift',
      title: 'Milestone Unlocks & Lucky Pockets',
      description:
        'When the fuel meter hits a milestone, personal rainfall drops unlock for every active room user.',
      points: [
        'Unlocked milestones glow on your launchpad.',
        'Tap any unlocked milestone to trigger your personal red packet rain.',
      ],
    },
    {
      icon: 'flash',
      title: 'Claiming Rainfall Packets',
      description:
        'Tap falling red packets before they drift off screen to collect instant Gold Coins directly to your balance.',
      points: [
        'Fast reflexes earn more packets per rainfall session.',
        'All collected coins credit instantly with zero platform deduction.',
      ],
    },
  ],
  footerNotes: [
    'Super Rocket resets every night at 23:59:59 IST.',
    'Unlocked milestones must be claimed before the midnight reset.',
    'Gold Coins are purely virtual entertainment items and have zero cash value.',
  ],
};
