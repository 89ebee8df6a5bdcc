/** A room shows its anonymous users under ids of their own, and tells nobody who they are. */
export const isAnonymousId = (userId: string): boolean => userId.startsWith('anon_');
