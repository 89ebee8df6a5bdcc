/** Where a sign-in elsewhere comes back to. */
export const AUTH_REDIRECT = 'tavrio://oauth-callback';
