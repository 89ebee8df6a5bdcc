// Rules and countdown of a room's rocket, which starts again every day at midnight in India.

import type { TFunction } from 'i18next';
import { formatNumber } from '@/lib/formatters';
import { twoDigits } from '@/lib/time/duration';
import { msToIndiaMidnight } from '@/lib/time/india-time';
import { serverNow } from '@/lib/time/server-clock';
import type { RocketTier } from '@/shared/wire/room-activity';

export { FALLBACK_TIERS } from '@/shared/room-rocket';

function perkText({ perks }: RocketTier, t: TFunction<'rooms'>): string {
  if (perks?.globalTakeover) return t('rocketPerkTakeover');
  if (perks?.eliteTagHours) return t('rocketPerkTag24h');
  return perks?.pagePinMinutes ? t('rocketPerkPin30m') : '';
}

/** One rule per tier. */
export const buildRocketRules = (
  tiers: readonly RocketTier[] | null | undefined,
  t: TFunction<'rooms'>,
): string[] =>
  (tiers ?? []).map((tier) => {
    const { top3 = [], audience } = tier.rewardTable ?? {};
    return t('rocketMilestoneRuleTemplate', {
      tier: tier.tier,
      target: formatNumber(tier.targetCoins),
      gold1: formatNumber(top3[0]?.gold),
      gold2: formatNumber(top3[1]?.gold),
      gold3: formatNumber(top3[2]?.gold),
      audienceMin: formatNumber(audience?.min),
      audienceMax: formatNumber(audience?.max),
      perks: perkText(tier, t),
    });
  });

/** Time until midnight in India. */
export function calculateISTDiff(): { hours: string; mins: string; secs: string } {
  // One millisecond less, so that midnight itself shows 23:59:59 instead of 24:00:00.
  const seconds = Math.floor((msToIndiaMidnight(serverNow()) - 1) / 1000);
  return {
    hours: twoDigits(Math.floor(seconds / 3600)),
    mins: twoDigits(Math.floor(seconds / 60) % 60),
    secs: twoDigits(seconds % 60),
  };
}
