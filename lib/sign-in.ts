import { createSteps } from './steps';

/** Steps that run in the background when a session starts. Push is only set up when a new one is stored. */
export const signInSteps = createSteps<'fetchAssetKey' | 'setupPushNotifications'>();
