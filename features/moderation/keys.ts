export const LOOKUP_KEY = ['moderation-lookup'];
export const HISTORY_KEY = ['moderation-history'];
export const QUOTA_KEY = ['moderation-ban-quota'];

/** Whatever changes when an official acts on somebody. */
export const MODERATION_KEYS = [LOOKUP_KEY, HISTORY_KEY, QUOTA_KEY];
