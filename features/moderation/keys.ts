import { APP_QUERY_KEYS } from '@/lib/query-keys';
export const LOOKUP_KEY = ['moderation-lookup'];
export const HISTORY_KEY = ['moderation-history'];

/** The queries that change when an official acts against a user. */
export const MODERATION_KEYS = [LOOKUP_KEY, HISTORY_KEY, APP_QUERY_KEYS.staff.banQuota];
