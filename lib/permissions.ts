// Requests the permissions that voice rooms need. None of these functions rejects.
import { AppAlert, useDialogStore } from './alert';
import { t } from './i18n/i18n';
import { nativeVoiceLog, nativeVoiceWarn } from './native-logger';
import { hasAppSettings } from './platform/app-settings';
import { androidApiLevel, type RuntimePermission, runtimePermissions } from './platform/runtime-permissions';

/** Android 12: from here on Bluetooth devices need a permission of their own. */
const BLUETOOTH_PERMISSION_LEVEL = 31;

interface Explanation {
  title: string;
  message: string;
  yes: string;
  no: string;
}

/** Explains why the permission is needed. False if the dialog is closed unanswered or replaced by another. */
const agreesTo = ({ title, message, yes, no }: Explanation): Promise<boolean> =>
  new Promise((resolve) => {
    AppAlert.alert(title, message, [
      { text: no, style: 'cancel' },
      { text: yes, onPress: () => resolve(true) },
    ]);
    const shown = useDialogStore.getState().currentDialog;
    const unsubscribe = useDialogStore.subscribe(({ currentDialog }) => {
      if (currentDialog === shown) return;
      unsubscribe();
      // The dialog closes before its button's `onPress` runs.
      queueMicrotask(() => resolve(false));
    });
  });

/** The user declined in our own dialog. The system hasn't asked yet, so it still can another time. */
const DECLINED = 'declined';

/** Android asks twice at most. Before the second time, our own dialog explains why the permission is needed. */
async function ask(permission: RuntimePermission, explanation: Explanation): Promise<string> {
  if ((await runtimePermissions.isLastQuestion(permission)) && !(await agreesTo(explanation)))
    return DECLINED;
  return runtimePermissions.request(permission);
}

const requests = new Map<RuntimePermission, Promise<string>>();
let lastRequest: Promise<unknown> = Promise.resolve();

/** Simultaneous callers share the answer. Another permission waits, or its explanation would replace the one on screen. */
function request(permission: RuntimePermission, explanation: Explanation): Promise<string> {
  const running = requests.get(permission);
  if (running) return running;
  const answer = lastRequest
    .then(() => ask(permission, explanation))
    .finally(() => requests.delete(permission));
  requests.set(permission, answer);
  lastRequest = answer.catch(() => {});
  return answer;
}

/** Asks for the microphone when that is needed, and explains a refusal unless `silent`. */
export async function ensureMicrophonePermission(silent = false): Promise<boolean> {
  try {
    if (await runtimePermissions.check('microphone')) {
      nativeVoiceLog('RECORD_AUDIO permission already granted');
      return true;
    }
    nativeVoiceLog('Requesting RECORD_AUDIO runtime permission from OS...');
    const answer = await request('microphone', {
      title: t('rooms:permission.microphoneTitle'),
      message: t('rooms:permission.microphoneReason'),
      yes: t('rooms:permission.allow'),
      no: t('rooms:permission.deny'),
    });
    nativeVoiceLog(`RECORD_AUDIO request result: ${answer}`);
    if (answer === 'granted') return true;
    if (!silent && answer !== DECLINED)
      AppAlert.alert(
        t('rooms:permission.microphoneMissing'),
        t(hasAppSettings ? 'rooms:permission.microphoneHelp' : 'rooms:permission.microphoneHelpInBrowser'),
      );
    return false;
  } catch (error) {
    nativeVoiceWarn(`Error requesting microphone permission: ${(error as Error)?.message ?? error}`);
    return false;
  }
}

/** Asks for Bluetooth when that is needed, and explains a refusal unless `silent`. True if no permission is needed. */
export async function ensureBluetoothPermission(silent = false): Promise<boolean> {
  if (androidApiLevel() < BLUETOOTH_PERMISSION_LEVEL || !runtimePermissions.exists('bluetooth')) return true;
  try {
    if (await runtimePermissions.check('bluetooth')) return true;
    const answer = await request('bluetooth', {
      title: t('rooms:permission.bluetoothTitle'),
      message: t('rooms:permission.bluetoothReason'),
      yes: t('rooms:permission.allow'),
      no: t('rooms:permission.notNow'),
    });
    nativeVoiceLog(`BLUETOOTH_CONNECT request result: ${answer}`);
    if (answer === 'granted') return true;
    if (!silent && answer !== DECLINED)
      AppAlert.alert(t('rooms:permission.bluetoothMissing'), t('rooms:permission.bluetoothHelp'));
    return false;
  } catch (error) {
    nativeVoiceLog(`BLUETOOTH_CONNECT request failed: ${error}`);
    return false;
  }
}

/** Never shows a dialog. */
export async function checkMicrophonePermission(): Promise<boolean> {
  try {
    const isGranted = await runtimePermissions.check('microphone');
    nativeVoiceLog(`checkMicrophonePermission: ${isGranted}`);
    return isGranted;
  } catch (error) {
    nativeVoiceWarn(`Failed to check microphone permission: ${error}`);
    return false;
  }
}
