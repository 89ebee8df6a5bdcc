// Reads and checks the fields of the event editor.
import type { AdminEvent, AdminEventPayload } from '@/shared/wire/admin-content';
import type { CampaignReward } from '@/shared/wire/campaign';
import { parseIstText, toIstText } from './ist';

const DAY_MS = 86_400_000;
const NEW_EVENT_MS = 7 * DAY_MS;
const DIWALI_DAYS = 10;
export const DEFAULT_REWARD_DAYS = 7;
export const EVENT_BANNER_WIDTH = 1080;
export const EVENT_BANNER_HEIGHT = 168;
/** How far a picture's aspect ratio may differ from the banner's without a warning. */
const BANNER_TOLERANCE = 0.4;

const DEFAULT_TIER_RANGES = [
  [1, 1],
  [2, 2],
  [3, 3],
  [4, 10],
] as const;

export interface EventForm {
  title: string;
  /** As typed, in Indian time. */
  start: string;
  end: string;
  bannerUrl: string | null;
  /** By leaderboard. */
  rewards: Record<string, CampaignReward[]>;
}

const newTiers = (): CampaignReward[] =>
  DEFAULT_TIER_RANGES.map(([fromRank, toRank]) => ({
    fromRank,
    toRank,
    goldCoins: 0,
    frameKey: null,
    frameDays: DEFAULT_REWARD_DAYS,
    themeKeys: [],
    themeDays: DEFAULT_REWARD_DAYS,
  }));

export function formOf(event: AdminEvent | null, now: number): EventForm {
  if (!event)
    return {
      title: '',
      start: toIstText(now),
      end: toIstText(now + NEW_EVENT_MS),
      bannerUrl: null,
      rewards: { gifter: newTiers(), host: newTiers() },
    };
  const { title, startsAt, endsAt, bannerUrl = null, rewards = {} } = event;
  return { title, start: toIstText(startsAt), end: toIstText(endsAt), bannerUrl, rewards };
}

export function buildEventPayload({ title, start, end, bannerUrl, rewards }: EventForm): AdminEventPayload {
  const startsAt = parseIstText(start);
  const endsAt = parseIstText(end);
  if (!startsAt || !endsAt) throw new Error('Dates must look like 2026-11-05 18:30 (IST).');
  return { title: title.trim(), startsAt, endsAt, bannerUrl, rewards };
}

/** A warning about the dates. The one about the length of Diwali takes precedence over the server's. */
export function advisoryOf({ title, start, end }: EventForm, event: AdminEvent | null): string | null {
  const [from, to] = [parseIstText(start), parseIstText(end)];
  if ((event?.slug === 'diwali' || title.toLowerCase().includes('diwali')) && from && to) {
    const days = Math.round((Date.parse(to) - Date.parse(from)) / DAY_MS);
    if (days !== DIWALI_DAYS)
      return `⚠️ Diwali window is currently ${days} days. Recommended window is exactly 10 days.`;
  }
  return event?.warning ? `⚠️ ${event.warning}` : null;
}

/** A warning for pictures that won't fill the banner. Null if the aspect ratio is close enough. */
export function shapeAdvisory({ width, height }: { width: number; height: number }): string | null {
  if (Math.abs(width / height - EVENT_BANNER_WIDTH / EVENT_BANNER_HEIGHT) <= BANNER_TOLERANCE) return null;
  return `Picked ${width}×${height}. The banner is shown at ${EVENT_BANNER_WIDTH}×${EVENT_BANNER_HEIGHT} (about 6.4:1), so this one won't fill it.`;
}

/** Removing the frame also removes its days. A new frame starts with a week. */
export const withFrame = (tier: CampaignReward, frameKey: string | null): CampaignReward => ({
  ...tier,
  frameKey,
  frameDays: frameKey === null ? null : (tier.frameDays ?? DEFAULT_REWARD_DAYS),
});

export const MAX_THEMES = 3;

/** Selects or deselects a theme. Null if the maximum is already selected. */
export function withThemeToggled(tier: CampaignReward, key: string): CampaignReward | null {
  const { themeKeys = [], themeDays } = tier;
  const isChosen = themeKeys.includes(key);
  if (!isChosen && themeKeys.length >= MAX_THEMES) return null;
  const next = isChosen ? themeKeys.filter((one) => one !== key) : [...themeKeys, key];
  return {
    ...tier,
    themeKeys: next,
    themeDays: next.length === 0 ? null : (themeDays ?? DEFAULT_REWARD_DAYS),
  };
}
