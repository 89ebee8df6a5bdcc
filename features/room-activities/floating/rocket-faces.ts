import type { CampaignEvent } from '@/shared/wire/campaign';

const LEVELS = 5;
const LONGEST_NAME = 10;

/** The level that the room's rocket is being fuelled for: the one after `unlockedTier`, at most the fifth. */
export const fuelledLevel = (unlockedTier: number): number =>
  Math.min(LEVELS, Math.max(1, Math.floor(unlockedTier) + 1));

const SHORT_NAMES: Record<string, string> = {
  diwali: 'Diwali',
  halloween: 'Halloween',
  'share-win': 'Share&Win',
  'playstore-release': 'PlayStore',
};

/** Campaigns that are repeated. Only the beginning of their slugs stays the same. */
const SHORT_SERIES_NAMES: [begin: string, name: string][] = [
  ['elite-spenders', 'Spenders'],
  ['cp-fest', 'CP Fest'],
  ['lucky-games', 'Lucky'],
  ['top-gifter', 'Top Gifter'],
  ['star-host', 'Star Host'],
  ['family-glory', 'Clan Glory'],
];

export function shortEventName({ slug: named, title }: CampaignEvent): string {
  const slug = named ?? '';
  if (Object.hasOwn(SHORT_NAMES, slug)) return SHORT_NAMES[slug]!;
  const series = SHORT_SERIES_NAMES.find(([begin]) => slug.startsWith(begin));
  if (series) return series[1];
  const name = title || 'Event';
  return name.length > LONGEST_NAME ? `${name.slice(0, LONGEST_NAME - 1)}…` : name;
}
