import { createSteps } from './steps';

/** What a signed-out user must not leave behind. The session store runs these, in its own order. */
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
