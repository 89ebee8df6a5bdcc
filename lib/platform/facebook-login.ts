const PERMISSIONS = ['public_profile', 'email'];

/** The library begins only with the id of an app. */
export const canLogInToFacebook = (appId: string): boolean => appId !== '';

/** A fresh Facebook login: its access token, nothing when there is none, null when the user cancelled. */
export async function logInToFacebook(appId: string): Promise<string | undefined | null> {
  // Loaded at need: few users come this way, and a phone may lack the native part.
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
