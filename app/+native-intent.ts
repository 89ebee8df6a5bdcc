import { areFirstStepsOpen } from '@/features/onboarding/use-has-onboarded';
import { keepLink } from '@/features/start-up/linked-page';
import { paymentWindow } from '@/features/wallet/payment-window';
import { PAYMENT_REDIRECT } from '@/lib/platform/auth-redirect';

/** The router calls this with each link that opens the application. Null opens nothing. */
export function redirectSystemPath({ path }: { path: string }): string | null {
  // The user is still in the coin shop, and a page about the payment would cover the room behind it.
  if (paymentWindow.isAwaited && path.startsWith(PAYMENT_REDIRECT)) return null;
  if (!areFirstStepsOpen()) return path;
  // Some screens would cover the first steps, and others would open below them.
  keepLink(path);
  return null;
}
