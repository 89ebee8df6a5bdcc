// The phone's Google account picker. Loaded when needed: few users choose it, and a phone may lack it.
const load = () => import('@react-native-google-signin/google-signin');

export interface GoogleAnswer {
  isCancelled: boolean;
  idToken: string | null;
}

export async function hasGoogleServices(): Promise<boolean> {
  const { GoogleSignin } = await load();
  return GoogleSignin.hasPlayServices({ showPlayServicesUpdateDialog: false });
}

/** Lets the user pick an account, even if they have picked one before. */
export async function pickGoogleAccount(webClientId: string): Promise<GoogleAnswer> {
  const { GoogleSignin } = await load();
  GoogleSignin.configure({ webClientId });
  await GoogleSignin.signOut().catch(() => {});
  const answer = await GoogleSignin.signIn();
  return answer.type === 'success'
    ? { isCancelled: false, idToken: answer.data.idToken }
    : { isCancelled: true, idToken: null };
}

/** The account that was used last, without asking the user. */
export async function lastGoogleAccount(webClientId: string): Promise<GoogleAnswer> {
  const { GoogleSignin } = await load();
  GoogleSignin.configure({ webClientId });
  const answer = await GoogleSignin.signInSilently();
  return { isCancelled: false, idToken: answer.data?.idToken ?? null };
}

/** Forgets the Google account that signed in, so that the next sign-in asks for one. */
export async function signOutOfGoogle(webClientId: string): Promise<void> {
  const { GoogleSignin } = await load();
  GoogleSignin.configure({ webClientId });
  await GoogleSignin.signOut();
}
