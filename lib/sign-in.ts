import { createSteps } from './steps';

/** Steps that run in the background after a sign-in. The asset key is also fetched when a session is restored. */
export const signInSteps = createSteps<'fetchAssetKey' | 'setupPushNotifications'>();
