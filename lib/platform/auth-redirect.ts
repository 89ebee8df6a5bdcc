/** Where a sign-in elsewhere comes back to. */
export const AUTH_REDIRECT = 'tavrio://oauth-callback';

/** Where a payment elsewhere comes back to. */
export const PAYMENT_REDIRECT = 'tavrio://payment-status';
