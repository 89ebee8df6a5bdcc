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
import { leaveCurrentRoomForGame } from './leave-room-for-game';

/** Also played outside the rooms. */
const HAVE_SCREENS = ['ludo', 'teen-patti'];

interface TablePlace {
  gameType: string;
  matchId: string;
  /** None for a table that has a screen of its own. */
  roomId?: string | null;
  /** Of a table with a free seat. Who comes to a free table sits down at once; any other one first names its price. */
  buyIn?: number;
}

/** Opens the table where it stands. */
export async function goToTable({ gameType, matchId, roomId, buyIn }: TablePlace): Promise<void> {
  if (!roomId) return router.push(`/${gameType}?matchId=${encodeURIComponent(matchId)}`);
  const wish = buyIn === 0 ? { autoJoinSeat: 1 } : {};
  const enter = async () => void openRoom(roomId, { autoGame: gameType, matchId, ...wish });
  // Nobody gives up their seat and voice to come to the room that they are in.
  if (useRoomStore.getState().activeRoomId === roomId) await enter();
  else await leaveCurrentRoomForGame(enter);
}

/** So long a press waits for the room's word. */
const PATIENCE_MS = 1_500;

/** Whether the room lets the user in, wants a PIN, or has put them out. */
async function doorOf(roomId: string): Promise<'open' | 'locked' | 'shut'> {
  try {
    await Promise.race([getRoom(roomId), sleep(PATIENCE_MS)]);
    return 'open';
  } catch (error) {
    if (!isPinWanted(error)) return error instanceof ApiError && error.status === 403 ? 'shut' : 'open';
    // What is known of it from before would lead past the PIN, to a closed door.
    queryClient.removeQueries({ queryKey: APP_QUERY_KEYS.room.detail(roomId) });
    return 'locked';
  }
}

/** Nobody is led among strangers who can play in a room of their own. */
async function findOtherRoom(shutId: string): Promise<string | undefined> {
  const { room: own } = (await getMyRoom().catch(() => undefined)) ?? {};
  if (own && !own.isClosed) return own._id;
  const { rooms } = await searchRooms().catch(() => ({ rooms: [] }));
  return rooms.find(({ _id, hasPassword }) => _id !== shutId && !hasPassword)?._id;
}

/** Back to the match that the user plays. Where its room is shut to them, every other room shows the board as well. */
export async function returnToTable({ _id: matchId, gameType, roomId }: OwnTable): Promise<void> {
  if (!roomId) return goToTable({ gameType, matchId });
  const { activeRoomId } = useRoomStore.getState();
  // Who turns round at its door is still in the room where they were.
  const enter = (id: string) => void openRoom(id, { autoGame: gameType, matchId });
  const door = roomId === activeRoomId ? 'open' : await doorOf(roomId);
  if (door === 'open') return enter(roomId);
  if (door === 'shut' && activeRoomId) return enter(activeRoomId);
  if (door === 'shut' && HAVE_SCREENS.includes(gameType)) return goToTable({ gameType, matchId });
  const other = activeRoomId ?? (await findOtherRoom(roomId));
  if (!other) return enter(roomId);
  const goBack = { text: t('games:ownMatch.goBack'), onPress: () => enter(other) };
  // The PIN may be newer than the match, and its opponent's: nobody loses a stake for not knowing it.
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
