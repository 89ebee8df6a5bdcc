/** In rooms, anonymous users have separate ids, which don't reveal who they are. */
export const isAnonymousId = (userId: string): boolean => String(userId).startsWith('anon_');
