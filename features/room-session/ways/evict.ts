import { router } from 'expo-router';
import { runningTable, stillAtTable } from '@/features/table-games/table-deeds';
import { showAppToast } from '@/lib/alert';
import { t } from '@/lib/i18n/i18n';
import { useRoomStore } from '@/store/room.store';

/** Leaves the room, and marks it so that the user does not re-enter it automatically. */
function leaveForGood(): void {
  const { setKickedOrLeftRoom, leaveRoom } = useRoomStore.getState();
  setKickedOrLeftRoom(true);
  leaveRoom();
}

/** Tells a user who was removed during a match that the match continues, because their stake is still in it. */
async function tellOfMatch(): Promise<void> {
  const table = await runningTable().catch(() => null);
  if (table) showAppToast(stillAtTable(table.gameType), t('games:ownMatch.goesOn'));
}

/** Removes the user from the room, and shows the home screen. */
export function evict(): void {
  leaveForGood();
  try {
    router.dismissTo('/(tabs)');
  } catch {
    // The navigation has failed, but the user has left the room.
  }
  void tellOfMatch();
}
