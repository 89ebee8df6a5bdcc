import { useRoomModalsStore } from '@/features/rooms/room-modals.store';
import { hasPlayed, lastPlayedId, notePlayed, ownTable } from '@/features/table-games/table-deeds';
import { useInAppToastStore } from '@/lib/alert';
import { onAppForeground, useAppActiveStore } from '@/lib/app-activity';
import type { TableGameEvent } from '@/lib/event-buses';
import { t } from '@/lib/i18n/i18n';
import { TABLE_GAME_NAMES } from '@/shared/game-names';
import { useRoomStore } from '@/store/room.store';

async function tellOfStart(matchId: string): Promise<void> {
  const table = await ownTable().catch(() => null);
  // An open game notes its match as soon as it begins.
  if (table?._id !== matchId || lastPlayedId(table.gameType) === matchId) return;
  const { activeRoomId, isInRoomScreen, isMinimized } = useRoomStore.getState();
  // Some servers don't name the room. Then this one is assumed.
  const isInItsRoom =
    isInRoomScreen && !isMinimized && (table.roomId === undefined || table.roomId === activeRoomId);
  const { activeSheet, game } = useRoomModalsStore.getState();
  // There, the game opens by itself.
  if (isInItsRoom && (activeSheet === null || game === table.gameType)) return;
  // So that leaving the room reminds them of the stake, and the game shows the result if they return too late.
  notePlayed(table.gameType, matchId);
  useInAppToastStore.getState().showToast({
    type: 'general',
    title: t('games:ownMatch.title', { game: TABLE_GAME_NAMES[table.gameType] ?? table.gameType }),
    body: t('games:ownMatch.begun'),
    url: 'tavrio://games',
  });
}

/**
 * Tells a user who waited for a match that it has begun, if its game is not on screen. They would lose their stake by
 * missing turns.
 */
export function onMatchStart({ type, payload }: TableGameEvent): void {
  if (type !== 'TABLE_GAME_STARTED') return;
  // The whole room may get this event, and must not cause a request each.
  if (!hasPlayed(payload ?? {})) return;
  const tell = () => void tellOfStart(payload?.matchId);
  if (useAppActiveStore.getState().active) tell();
  else {
    const end = onAppForeground(() => {
      end();
      tell();
    });
  }
}
