export const LOOKUP_KEY = ['moderation-lookup'];
export const HISTORY_KEY = ['moderation-history'];
export const QUOTA_KEY = ['moderation-ban-quota'];

/** The queries that change when an official acts against a user. */
export const MODERATION_KEYS = [LOOKUP_KEY, HISTORY_KEY, QUOTA_KEY];
