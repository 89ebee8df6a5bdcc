import { router } from 'expo-router';
import { setupNotificationHandlers, setupPushNotifications } from '@/features/notifications/push';
import { openRoom } from '@/features/room-session/open-room';
import { loadInventory } from '@/features/store/inventory';
import { followOpenOrders } from '@/features/wallet/open-orders';
import { restoreAndProcessPlayPurchases } from '@/features/wallet/play-billing';
import { apiFetch } from '@/lib/api/client';
import { prefetchOnAppStart } from '@/lib/assets';
import { session } from '@/lib/session';
import { sleep } from '@/lib/time/sleep';
import { configureAppAudioMode } from '../audio-mode';
import { fetchBootstrap, primeBootstrapCache } from '../bootstrap';
import { afterFirstScreen } from '../first-screen';
import {
  attributeInstallReferrerIfPending,
  clearCachedInstallRoomId,
  getCachedInstallRoomId,
  readAndCacheInstallReferrer,
} from '../install-referrer';
import { takeLinkedPage } from '../linked-page';

/** This may be a payment window, which the shop is about to close: then it asks, and shows what was bought. */
const ORDERS_PAUSE_MS = 5_000;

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
  start(handlePushes);
  if (userId === null) return;
  start(() => {
    const page = takeLinkedPage();
    if (page) router.push(page);
  });
  // Who may never sign in pays for none of it.
  start(() => afterFirstScreen().then(() => prefetchOnAppStart()));
  start(() => attributeInstallReferrerIfPending(apiFetch));
  start(() => bootstrap(userId));
  start(setupPushNotifications);
  start(loadInventory);
  start(() => restoreAndProcessPlayPurchases());
  start(() => sleep(ORDERS_PAUSE_MS).then(followOpenOrders));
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
