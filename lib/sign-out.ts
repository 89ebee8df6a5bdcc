import { createSteps } from './steps';

/** Steps that remove what belongs to the user. The session store runs them in its own order. */
export const signOutSteps = createSteps<
  | 'unregisterPushToken'
  | 'clearLocalChatStore'
  | 'teardownRoom'
  | 'stopVoiceService'
  | 'clearPrewarmedMediaToken'
  | 'emptyWardrobe'
  | 'forgetGames'
  | 'resetLatestBalanceVersion'
>();
