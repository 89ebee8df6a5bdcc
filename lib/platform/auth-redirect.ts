/** Other services redirect here after a sign-in. */
export const AUTH_REDIRECT = 'tavrio://oauth-callback';

/** Other services redirect here after a payment. */
export const PAYMENT_REDIRECT = 'tavrio://payment-status';
