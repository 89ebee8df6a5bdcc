import { router } from 'expo-router';
import { openRoom } from '@/features/room-session/open-room';
import { getMyRoom, getRoom, searchRooms } from '@/features/rooms/api';
import type { OwnTable } from '@/features/table-games/table-deeds';
import { AppAlert } from '@/lib/alert';
import { ApiError } from '@/lib/api/error';
import { t } from '@/lib/i18n/i18n';
import { queryClient } from '@/lib/query-client';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import { isPinWanted } from '@/lib/room-pin';
import { sleep } from '@/lib/time/sleep';
import { useRoomStore } from '@/store/room.store';
import { enterRoomForGame } from './leave-room-for-game';

/** These games also have a screen outside the rooms. */
const GAMES_WITH_SCREENS = ['ludo', 'teen-patti'];

interface TablePlace {
  gameType: string;
  matchId: string;
  /** Missing for a table that has a screen of its own. */
  roomId?: string | null;
  /** Price of a seat. If it is 0, the user takes one at once. */
  buyIn?: number;
}

/** Opens the table in its room or on its own screen. */
export async function goToTable({ gameType, matchId, roomId, buyIn }: TablePlace): Promise<void> {
  if (!roomId) return router.push(`/${gameType}?matchId=${encodeURIComponent(matchId)}`);
  const seatParams = buyIn === 0 ? { autoJoinSeat: 1 } : {};
  await enterRoomForGame(
    roomId,
    async () => void openRoom(roomId, { autoGame: gameType, matchId, ...seatParams }),
  );
}

/** How long to wait for the room's response after the tap. */
const PATIENCE_MS = 1_500;

/** Whether the user may enter the room, needs a PIN, or was removed from it. */
async function doorOf(roomId: string): Promise<'open' | 'locked' | 'shut'> {
  try {
    const room = await Promise.race([getRoom(roomId), sleep(PATIENCE_MS)]);
    return room?.isClosed ? 'shut' : 'open';
  } catch (error) {
    if (!isPinWanted(error))
      return error instanceof ApiError && [403, 404].includes(error.status) ? 'shut' : 'open';
    // Cached data of the room would skip the PIN dialog, and entering would then fail.
    queryClient.removeQueries({ queryKey: APP_QUERY_KEYS.room.detail(roomId) });
    return 'locked';
  }
}

/** Another room to play in: the user's own one if it is open, else a public one. */
async function findOtherRoom(shutId?: string): Promise<string | undefined> {
  const { room: own } = (await getMyRoom().catch(() => undefined)) ?? {};
  if (own && !own.isClosed) return own._id;
  const { rooms } = await searchRooms().catch(() => ({ rooms: [] }));
  return rooms.find(({ _id, hasPassword }) => _id !== shutId && !hasPassword)?._id;
}

/**
 * Returns to the user's running match. If its room can't be entered, any other room can show the table, too.
 */
export async function returnToTable({ _id: matchId, gameType, roomId: knownId }: OwnTable): Promise<void> {
  if (!knownId && GAMES_WITH_SCREENS.includes(gameType)) return goToTable({ gameType, matchId });
  const { activeRoomId, exitedRoomId } = useRoomStore.getState();
  // Some backends don't name the room.
  const roomId = knownId || activeRoomId || exitedRoomId || (await findOtherRoom());
  if (!roomId) return AppAlert.alert(t('rooms:cannotJoinTitle'), t('errors:unknown'));
  // `openRoom` leaves the current room only when the new one lets the user in.
  const enter = (id: string) => void openRoom(id, { autoGame: gameType, matchId });
  const door = roomId === activeRoomId ? 'open' : await doorOf(roomId);
  if (door === 'open') return enter(roomId);
  if (door === 'shut' && activeRoomId) return enter(activeRoomId);
  if (door === 'shut' && GAMES_WITH_SCREENS.includes(gameType)) return goToTable({ gameType, matchId });
  const other = activeRoomId ?? (await findOtherRoom(roomId));
  if (!other) return enter(roomId);
  const goBack = { text: t('games:ownMatch.goBack'), onPress: () => enter(other) };
  // The host may have set the PIN after the match began. Users who don't know it can play on in another room.
  if (door === 'locked')
    return AppAlert.alert(t('rooms:privateRoom'), t('games:ownMatch.locked'), [
      goBack,
      { text: t('games:ownMatch.enterPin'), onPress: () => enter(roomId) },
    ]);
  AppAlert.alert(t('rooms:cannotJoinTitle'), t('games:ownMatch.shut'), [
    { text: t('common:cancel'), style: 'cancel' },
    goBack,
  ]);
}
