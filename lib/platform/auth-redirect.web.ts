export const AUTH_REDIRECT = `${window.location.origin}/oauth-callback`;
export const PAYMENT_REDIRECT = `${window.location.origin}/payment-status`;
