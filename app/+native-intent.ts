import { router } from 'expo-router';
import { areFirstStepsOpen } from '@/features/onboarding/use-has-onboarded';
import { keepLink } from '@/features/start-up/linked-page';
import { paymentWindow } from '@/features/wallet/payment-window';
import { PAYMENT_REDIRECT } from '@/lib/platform/auth-redirect';
import { session } from '@/lib/session';

const TAB = /^tavrio:\/\/\/?((?:friends|games|messages|profile)(?:\?.*)?)$/;

interface Link {
  path: string;
  /** The link has started the application. */
  initial?: boolean;
}

/** The router calls this with each link that opens the application. Null opens nothing. */
export function redirectSystemPath({ path, initial }: Link): string | null {
  // The user is still in the coin shop, and a page about the payment would cover the room behind it.
  if (paymentWindow.isAwaited && path.startsWith(PAYMENT_REDIRECT)) return null;
  if (areFirstStepsOpen()) {
    // Some screens would cover the first steps, and others would open below them.
    keepLink(path);
    return null;
  }
  const tab = TAB.exec(path)?.[1];
  if (!tab || initial || !session.userId()) return path;
  // For a link to a tab, the router would close all screens above the tabs: a blind date, a game or a form.
  router.navigate(`/(tabs)/${tab}`);
  return null;
}
