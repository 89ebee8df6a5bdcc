import { router } from 'expo-router';
import { runningTable, stillAtTable } from '@/features/table-games/table-deeds';
import { useInAppToastStore } from '@/lib/alert';
import { t } from '@/lib/i18n/i18n';
import { useRoomStore } from '@/store/room.store';

/** The room is over for this user: it is left, and not entered again by itself. */
function leaveForGood(): void {
  const { setKickedOrLeftRoom, leaveRoom } = useRoomStore.getState();
  setKickedOrLeftRoom(true);
  leaveRoom();
}

/** A match goes on without its room, and the stake with it. */
async function tellOfMatch(): Promise<void> {
  const table = await runningTable().catch(() => null);
  if (!table) return;
  const [title, body] = [stillAtTable(table.gameType), t('games:ownMatch.goesOn')];
  useInAppToastStore.getState().showToast({ type: 'general', title, body });
}

/** Puts the user out of the room, onto the home screen. */
export function evict(): void {
  leaveForGood();
  try {
    router.dismissTo('/(tabs)');
  } catch {
    // The room is left all the same.
  }
  void tellOfMatch();
}
