import type { GoogleAnswer } from './google-sign-in';

// Browsers have no account picker: users sign in on Google's page.
export const hasGoogleServices = async (): Promise<boolean> => false;

const noAnswer = async (_webClientId: string): Promise<GoogleAnswer> => ({
  isCancelled: false,
  idToken: null,
});
export const pickGoogleAccount = noAnswer;
export const lastGoogleAccount = noAnswer;

/** The browser manages its own Google session, so there is nothing to forget. */
export async function signOutOfGoogle(_webClientId: string): Promise<void> {}
