import { claimOnce } from '@/lib/api/deeds';
import { getRecord } from '@/lib/api/methods';
import { getDeviceId } from '@/lib/device-id';
import type { DailyLoginStatus, DailySpotlight, SaluteAnswer } from '@/shared/wire/rewards';

export const DAILY_REWARDS_KEY = ['daily-rewards-status'] as const;
export const SPOTLIGHT_KEY = ['daily-spotlight'] as const;

export const getDailyLoginStatus = () =>
  getRecord<DailyLoginStatus>('/economy/daily-login-status', {
    like: { rewards: [{ itemName: '', items: [] }] },
  });

export const claimDailyLogin = () => claimOnce('/economy/daily-login-claim');

export const getDailySpotlight = () =>
  getRecord<DailySpotlight>('/economy/daily-spotlight', { like: { top3: [] } });

export const salutePodium = () =>
  claimOnce<SaluteAnswer>('/economy/daily-spotlight/salute', { deviceId: getDeviceId() });
