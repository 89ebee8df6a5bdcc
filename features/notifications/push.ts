// Messages that the backend pushes to this phone while nobody looks. Nothing here makes its caller fail.
import { Linking } from 'react-native';
import { getActiveView } from '@/lib/active-view';
import { useInAppToastStore } from '@/lib/alert';
import { apiFetch } from '@/lib/api/client';
import { navigateWithHomeBeneath } from '@/lib/navigation';
import {
  isGenericHostClient,
  loadPushService,
  type PushData,
  type PushMessage,
  type PushService,
  pushProjectId,
} from '@/lib/platform/push';
import { session } from '@/lib/session';
import { signInSteps } from '@/lib/sign-in';
import { signOutSteps } from '@/lib/sign-out';
import { useRoomStore } from '@/store/room.store';
import { presentPush } from './push/foreground-rule';

export { getActiveView, setActiveView } from '@/lib/active-view';
export { isGenericHostClient } from '@/lib/platform/push';

const CHANNEL = {
  id: 'default',
  name: 'default',
  vibrationPattern: [0, 250, 250, 250],
  lightColor: '#FF231F7C',
};
const SCHEME = 'tavrio://';

let service: Promise<PushService | null> | undefined;
let registeredToken: string | null = null;

function pushService(): Promise<PushService | null> {
  service ??= isGenericHostClient() ? Promise.resolve(null) : loadPushService().catch(() => null);
  return service;
}

/** The token that this phone is reached by; null when the user or the build does not allow it. */
export async function registerForPushNotifications(): Promise<string | null> {
  const push = await pushService();
  if (!push) return null;
  try {
    // Newer phones ask for permission only when there is a channel.
    await push.saveChannel(CHANNEL);
    if (!(await push.isAllowed())) return null;
    const projectId = pushProjectId();
    if (!projectId) {
      console.warn('[Push] The push project id is missing in the application config.');
      return null;
    }
    return await push.getToken(projectId);
  } catch (error) {
    console.warn('[Push] registerForPushNotifications failed:', error);
    return null;
  }
}

export async function registerPushTokenWithBackend(token: string): Promise<void> {
  try {
    await apiFetch('/me/push-token', { method: 'POST', key: false, body: { token, platform: 'android' } });
    registeredToken = token;
  } catch (error) {
    console.warn('Failed to register push token:', error);
  }
}

export async function setupPushNotifications(): Promise<void> {
  const userId = session.userId();
  try {
    const token = await registerForPushNotifications();
    // The user may have signed out while the phone asked for permission.
    if (token && userId !== null && session.userId() === userId) await registerPushTokenWithBackend(token);
  } catch (error) {
    console.warn('Push notification setup failed:', error);
  }
}

export async function unregisterPushToken(): Promise<void> {
  try {
    const projectId = pushProjectId();
    if (!projectId) return;
    const token = registeredToken ?? (await (await pushService())?.getToken(projectId));
    registeredToken = null;
    if (token) await apiFetch('/me/push-token', { method: 'DELETE', key: false, body: { token } });
  } catch {
    // The backend drops a token that no longer works.
  }
}

function isListed(message: PushMessage): boolean {
  try {
    const { activeRoomId } = useRoomStore.getState();
    const { isListed, toast } = presentPush(message, { activeView: getActiveView(), activeRoomId });
    if (toast) useInAppToastStore.getState().showToast(toast);
    return isListed;
  } catch {
    return true;
  }
}

async function openPush({ url, deepLink, type }: PushData): Promise<void> {
  const link = url || deepLink;
  if (typeof link === 'string' && link.startsWith(SCHEME)) {
    await Linking.openURL(link).catch(() => navigateWithHomeBeneath(link.replace(SCHEME, '/')));
  } else if (type === 'friend_request' || type === 'friend') {
    await Linking.openURL(`${SCHEME}friends?requests=true`).catch(() => {});
  }
}

/** Decides how pushes appear while the application is in front, and opens those that are tapped. */
export function setupNotificationHandlers(): void {
  pushService()
    .then((push) => {
      push?.onForegroundMessage(isListed);
      push?.onTap((data) => void openPush(data));
    })
    .catch((error) => console.warn('[Push] Failed to register notification handlers:', error));
}

signInSteps.register('setupPushNotifications', setupPushNotifications);
signOutSteps.register('unregisterPushToken', unregisterPushToken);
