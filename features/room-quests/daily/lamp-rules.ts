/*
 * Holds the texts of the lamp's help sheet as plain data, which the daily task sheet spreads into
 * its help modal. Reward amounts and the number of chest days come from shared constants, so these
 * texts follow a change there. The reset time is written out as text and has to be edited by hand.
 */
import { formatNumber } from '@/lib/formatters';
import { LAMP_GOLD, WEEK_CHEST } from '@/shared/room-quests';
import type { HelpContent } from '@/ui/sheets/info-help-modal';
import { hues } from '@/ui/theme';

/**
 * Formatted once, since the same amount appears in the stats and in a section.
 */
const lamp = formatNumber(LAMP_GOLD);
const chest = formatNumber(WEEK_CHEST.gold);

/**
 * Built when the module loads. The badge divides by 1,000 without rounding: a reward of 50,000
 * would read "50K" and one of 12,500 "12.5K".
 */
export const lampRules: HelpContent = {
  title: "Derized's Lamp Rules & Rewards",
  subtitle: 'Daily voice room quests · Bonus Gold claims',
  badge: `${LAMP_GOLD / 1_000}K Grand Reward`,
  stats: [
    { label: 'Grand Lamp', value: `${lamp} Gold`, color: hues.amber[400] },
    { label: 'Weekly Chest', value: `${chest} Gold`, color: hues.sky[400] },
    { label: 'Daily Reset', value: '12:00 AM IST', color: hues.green[400] },
  ],
  sections: [
    {
      icon: 'sparkles',
      iconColor: hues.amber[400],
      title: 'Daily Room Tasks',
      description:
        "Complete active tasks in voice rooms to awaken Derized's Lamp and earn gold coins on every milestone.",
      points: [
        'Tasks include room chatting, staying on mic, gifting, and minigame play.',
        'Coins credit immediately to your Gold wallet as each task completes.',
      ],
    },
    {
      icon: 'flame',
      iconColor: hues.pink[500],
      title: "Derized's Lamp Grand Reward",
      description: `Complete all daily tasks to awaken the lamp and claim an instant bonus of ${lamp} Gold Coins!`,
    },
    {
      icon: 'gift',
      iconColor: hues.sky[400],
      title: 'Weekly Task Chest',
      description: `Complete all daily tasks on ${WEEK_CHEST.days} of 7 days in a calendar week to unlock the Grand Weekly Chest containing ${chest} Gold Coins!`,
    },
  ],
  footerNotes: [
    'Daily tasks and lamp claims reset automatically every night at 12:00 AM IST.',
    'Gold Coins are virtual in-game items and have zero cash value.',
  ],
};
