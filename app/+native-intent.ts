import { paymentWindow } from '@/features/wallet/payment-window';
import { PAYMENT_REDIRECT } from '@/lib/platform/auth-redirect';

/**
 * The router calls this with each link that opens the application. Null opens nothing: after a payment, the user is still
 * in the coin shop, and a page about the payment would cover the room behind it.
 */
export const redirectSystemPath = ({ path }: { path: string }): string | null =>
  paymentWindow.isAwaited && path.startsWith(PAYMENT_REDIRECT) ? null : path;
