import { createSteps } from './steps';

/** What a session starts, without waiting: the asset key for every one, push for one that is newly stored. */
export const signInSteps = createSteps<'fetchAssetKey' | 'setupPushNotifications'>();
