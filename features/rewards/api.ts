import { apiFetch } from '@/lib/api-client';
import { claimOnce } from '@/lib/deeds';
import { getDeviceId } from '@/lib/device-id';
import type { DailyLoginStatus, DailySpotlight, SaluteAnswer } from '@/shared/wire/rewards';

const listOf = <Item>(value: Item[] | undefined): Item[] => (Array.isArray(value) ? value : []);

export const DAILY_REWARDS_KEY = ['daily-rewards-status'] as const;
export const SPOTLIGHT_KEY = ['daily-spotlight'] as const;

export async function getDailyLoginStatus(): Promise<DailyLoginStatus> {
  const status = await apiFetch<DailyLoginStatus>('/economy/daily-login-status');
  return { ...status, rewards: listOf(status?.rewards).map((day) => ({ ...day, items: listOf(day.items) })) };
}

export const claimDailyLogin = () => claimOnce('/economy/daily-login-claim');

export const getDailySpotlight = () => apiFetch<DailySpotlight>('/economy/daily-spotlight');

export const salutePodium = () =>
  claimOnce<SaluteAnswer>('/economy/daily-spotlight/salute', { deviceId: getDeviceId() });
