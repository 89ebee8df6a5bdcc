const PERMISSIONS = ['public_profile', 'email'];

/** The library needs the id of a Facebook app. */
export const canLogInToFacebook = (appId: string): boolean => appId !== '';

/** Logs in anew and returns the access token; undefined if there is none, null if the user cancelled. */
export async function logInToFacebook(appId: string): Promise<string | undefined | null> {
  // Loaded when needed: few users log in like this, and a phone may lack the native part.
  const { AccessToken, LoginManager, Settings } = await import('react-native-fbsdk-next');
  Settings.setAppID(appId);
  Settings.initializeSDK();
  LoginManager.logOut();

  const logIn = (behavior: 'native_with_fallback' | 'web_only') => {
    LoginManager.setLoginBehavior(behavior);
    return LoginManager.logInWithPermissions(PERMISSIONS);
  };
  const token = async () => (await AccessToken.getCurrentAccessToken())?.accessToken;

  const answer = await logIn('native_with_fallback').catch(() => logIn('web_only'));
  if (answer.isCancelled) return null;
  const first = await token();
  if (first) return first;
  return (await logIn('web_only')).isCancelled ? null : token();
}
