import { router } from 'expo-router';
import {
  clearPushList,
  setupNotificationHandlers,
  setupPushNotifications,
} from '@/features/notifications/push';
import { afterFirstSteps } from '@/features/onboarding/use-has-onboarded';
import { openRoom } from '@/features/room-session/open-room';
import { loadInventory } from '@/features/store/inventory';
import { tellOfRunningTable } from '@/features/table-games/table-deeds';
import { followOpenOrders } from '@/features/wallet/open-orders';
import { restoreAndProcessPlayPurchases } from '@/features/wallet/play-billing';
import { apiFetch } from '@/lib/api/client';
import { repeatUntilAnswered } from '@/lib/api/deeds';
import { prefetchOnAppStart } from '@/lib/assets';
import { onAppClosed } from '@/lib/platform/app-closed';
import { discardLeftovers } from '@/lib/platform/read-file';
import { session } from '@/lib/session';
import { sleep } from '@/lib/time/sleep';
import type { BootstrapRecord } from '@/shared/wire/account';
import { useRoomStore } from '@/store/room.store';
import { configureAppAudioMode } from '../audio-mode';
import { fetchBootstrap, primeBootstrapCache } from '../bootstrap';
import { afterFirstScreen } from '../first-screen';
import {
  attributeInstallReferrerIfPending,
  clearCachedInstallRoomId,
  getCachedInstallRoomId,
  readAndCacheInstallReferrer,
} from '../install-referrer';
import { forgetLinks, takeLinkedPage } from '../linked-page';

/**
 * Delay of the check for open orders. In a browser, a payment has a second window, in which the application starts
 * afterwards. The shop in the first window soon closes the second one, and checks the order itself.
 */
const ORDERS_PAUSE_MS = 5_000;

let stopHandlingPushes: (() => void) | undefined;

/** Runs only once. A second listener would open a tapped notification twice. */
function handlePushes(): void {
  stopHandlingPushes ??= setupNotificationHandlers();
}

// A tap that opens the application again must wait for its screens, as at the first start.
onAppClosed(() => {
  stopHandlingPushes?.();
  stopHandlingPushes = undefined;
});

/** The signed-in user, until they are known to have completed the first steps. */
let newUser: string | null = null;

/** Starts all tasks at the same time. Users never see their errors. */
export function runStartUpTasks(userId: string | null): void {
  const start = async (task: () => unknown) => {
    try {
      await task();
    } catch {
      // The next start tries again.
    }
  };
  // The last user has signed out during the first steps. The room of their invitation isn't meant for the next one.
  if (newUser && newUser !== userId) forgetLinks();
  newUser = userId;
  start(readAndCacheInstallReferrer);
  start(configureAppAudioMode);
  start(discardLeftovers);
  start(handlePushes);
  if (userId === null) {
    // The session may have ended while the application was closed.
    start(clearPushList);
    return;
  }
  start(async () => {
    await afterFirstSteps(userId);
    newUser = null;
    const page = takeLinkedPage();
    // Signed-out users can open some pages. Such a page may still be in front.
    if (page) router.navigate(page);
  });
  // Signed-out users may never need these downloads.
  start(() => afterFirstScreen().then(() => prefetchOnAppStart()));
  start(() => attributeInstallReferrerIfPending(apiFetch));
  // Repeated, because the coin shop's offers, for example, come only with this record.
  const load = async (signal: AbortSignal) => {
    const record = await fetchBootstrap(signal);
    start(() => takeBootstrap(record, userId));
  };
  start(() => repeatUntilAnswered(`bootstrap ${userId}`, load, { isRead: true }));
  start(setupPushNotifications);
  start(loadInventory);
  start(() => restoreAndProcessPlayPurchases());
  start(() => sleep(ORDERS_PAUSE_MS).then(followOpenOrders));
  // Android may have ended the application during a match.
  start(tellOfRunningTable);
}

/** Fills the caches. A new user then enters the room that the installation link named. */
async function takeBootstrap(record: BootstrapRecord, userId: string): Promise<void> {
  // Meanwhile another user may have signed in.
  if (session.userId() !== userId) return;
  primeBootstrapCache(record);
  // The first steps may restart the application, or be completed another day. The room is kept until then.
  await afterFirstSteps(userId);
  const roomId = getCachedInstallRoomId();
  if (!roomId) return;
  clearCachedInstallRoomId();
  // After a long outage, the user may already be in another room.
  if (!useRoomStore.getState().activeRoomId) await openRoom(roomId);
}
