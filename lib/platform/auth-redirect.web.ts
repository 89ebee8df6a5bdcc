export const AUTH_REDIRECT = `${window.location.origin}/oauth-callback`;
