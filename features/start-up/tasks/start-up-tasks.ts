import { setupNotificationHandlers, setupPushNotifications } from '@/features/notifications/push';
import { openRoom } from '@/features/room-session/open-room';
import { loadInventory } from '@/features/store/inventory';
import { restoreAndProcessPlayPurchases } from '@/features/wallet/play-billing';
import { apiFetch } from '@/lib/api-client';
import { prefetchLoginEssentials, prefetchOnAppStart } from '@/lib/assets';
import { session } from '@/lib/session';
import { configureAppAudioMode } from '../audio-mode';
import { fetchBootstrap, primeBootstrapCache } from '../bootstrap';
import {
  attributeInstallReferrerIfPending,
  clearCachedInstallRoomId,
  getCachedInstallRoomId,
  readAndCacheInstallReferrer,
} from '../install-referrer';

let arePushesHandled = false;

/** Once: every further listener would open a tapped message once more. */
function handlePushes(): void {
  if (arePushesHandled) return;
  arePushesHandled = true;
  setupNotificationHandlers();
}

/** Starts each task without waiting for the one before. None of them may trouble the user with a failure. */
export function runStartUpTasks(userId: string | null): void {
  const start = async (task: () => unknown) => {
    try {
      await task();
    } catch {
      // Comes round again at the next start.
    }
  };
  start(readAndCacheInstallReferrer);
  start(configureAppAudioMode);
  start(prefetchOnAppStart);
  start(handlePushes);
  if (userId === null) return;
  start(() => attributeInstallReferrerIfPending(apiFetch));
  start(() => bootstrap(userId));
  start(setupPushNotifications);
  start(prefetchLoginEssentials);
  start(loadInventory);
  start(() => restoreAndProcessPlayPurchases());
}

/** Fills the caches, then leads a new user into the room that the link to the installation named. */
async function bootstrap(userId: string): Promise<void> {
  const record = await fetchBootstrap();
  // A late answer must not fill the caches of the next user.
  if (session.userId() !== userId) return;
  primeBootstrapCache(record);
  const roomId = getCachedInstallRoomId();
  if (!roomId) return;
  clearCachedInstallRoomId();
  await openRoom(roomId);
}
