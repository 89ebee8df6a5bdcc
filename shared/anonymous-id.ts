/** A room shows its anonymous users under ids of their own, and tells nobody who they are. */
export const isAnonymousId = (userId: string): boolean => String(userId).startsWith('anon_');
