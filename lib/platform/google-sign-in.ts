/** Forgets the Google account that signed in, so that the next sign-in asks for one. */
export async function signOutOfGoogle(webClientId: string): Promise<void> {
  // Loaded at need: few users come this way, and a phone may lack the native part.
  const { GoogleSignin } = await import('@react-native-google-signin/google-signin');
  GoogleSignin.configure({ webClientId });
  await GoogleSignin.signOut();
}
