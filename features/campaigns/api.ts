import { apiFetch, apiPath } from '@/lib/api/client';
import { getRecord } from '@/lib/api/methods';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import type { ActiveCampaigns, CampaignEvent } from '@/shared/wire/campaign';

const DAY_MS = 86_400_000;

export const EVENTS_ACTIVE_KEY = [...APP_QUERY_KEYS.catalog.campaigns, 'active'] as const;
export const eventKey = (eventId: string) =>
  [...APP_QUERY_KEYS.catalog.campaigns, 'detail', eventId] as const;

export const getActiveEvents = () => apiFetch<ActiveCampaigns>('/events/active');

export const getEventDetail = async (eventId: string) =>
  getRecord<CampaignEvent>(apiPath`/events/${eventId}`);

/** Rounded up to whole days. Uses the server's clock, as the phone's may be wrong. */
export function daysLeft({ endsAt, serverNow }: CampaignEvent): number | undefined {
  const left = Date.parse(endsAt ?? '') - Date.parse(serverNow ?? '');
  return Number.isNaN(left) ? undefined : Math.max(0, Math.ceil(left / DAY_MS));
}
