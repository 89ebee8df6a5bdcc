import type { GoogleAnswer } from './google-sign-in';

// A browser has no picker of its own: users sign in on Google's page.
export const hasGoogleServices = async (): Promise<boolean> => false;

const noAnswer = async (_webClientId: string): Promise<GoogleAnswer> => ({
  isCancelled: false,
  idToken: null,
});
export const pickGoogleAccount = noAnswer;
export const lastGoogleAccount = noAnswer;

/** The browser keeps its own Google session; there is nothing of ours to forget. */
export async function signOutOfGoogle(_webClientId: string): Promise<void> {}
