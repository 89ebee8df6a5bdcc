/*
 * Builds the content of the help sheet as plain data, without state or side effects. The season
 * supplies the name and the number of tiers, and `price` fills one of the stats. Some texts go
 * through `t`, while the others are fixed English strings and stay the same in every language. The
 * figures within those sentences, such as the 1,000 EXP for a tier, aren't computed from the
 * season, so they must be edited here when the rules change.
 */
import type { TFunction } from 'i18next';
import { formatCompact } from '@/lib/format-compact';
import type { Season } from '@/shared/wire/season';
import type { HelpContent } from '@/ui/sheets/info-help-modal';
import { hues } from '@/ui/theme';

/** The rules of a season, for the help sheet. */
export function seasonRules(t: TFunction<'season'>, season: Season, price: number): HelpContent {
  // Built once because both the badge and the first stat show it. A season with 30 tiers gives "30
  // Tiers", and one without a list gives "0 Tiers" instead of failing.
  const tiers = `${season.tiers?.length ?? 0} Tiers`;
  // The subtitle uses `||`, so an empty name gets the general title too, not only a missing one.
  return {
    title: t('rulesTitle'),
    subtitle: season.name || 'Season Pass Rules & Guarantees',
    badge: tiers,
    stats: [
      { label: 'Total Tiers', value: tiers, color: hues.amber[400], borderColor: hues.amber[400] },
      {
        label: 'Premium Pass',
        value: `${formatCompact(price)} SC`,
        color: hues.sky[300],
        borderColor: hues.sky[400],
      },
      { label: 'Progression', value: 'Daily Quests', color: hues.green[400], borderColor: hues.green[500] },
    ],
    sections: [
      {
        icon: 'flame',
        iconColor: hues.amber[500],
        title: 'Season Progression',
        description: 'Level up your battle pass by earning Season EXP from daily and season quests.',
        points: [
          'Complete daily room activities, gifting, and minigame challenges.',
          'Every 1,000 Season EXP unlocks your next tier milestone.',
        ],
      },
      {
        icon: 'gift',
        iconColor: hues.pink[500],
        title: 'Free vs Premium Tracks',
        description:
          'All players earn generous Free rewards. Premium Pass holders unlock exclusive seasonal cosmetics.',
        points: [
          'Free Track: Gold Coins, Super Coins, Diamonds, and trial cosmetics.',
          'Premium Track: Legendary animated frames, entrance rides, chat bubbles, and 3D wings.',
          'Retroactive Unlock: Upgrading to Premium at any time instantly claims all past tiers.',
        ],
      },
      {
        icon: 'shield-checkmark',
        iconColor: hues.emerald[400],
        title: t('freePlayerGuarantee'),
        description: t('freePlayerGuaranteeDescription'),
        points: [
          'Pass progression can be completed entirely through free in-app participation.',
          'Unclaimed completed rewards are automatically delivered at season reset.',
        ],
      },
    ],
    footerNotes: [
      "The season's frame comes with the Premium Pass only: the store never sells it.",
      'Unused Season EXP resets to zero when the next season starts.',
      'Gold Coins and Season items have zero cash value.',
    ],
  };
}
