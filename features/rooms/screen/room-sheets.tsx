// Renders the sheets and overlays of a room. The stores decide which are open.
import { useEffect, useMemo } from 'react';
import { useShallow } from 'zustand/react/shallow';
import { useWallet, WALLET_QUERY_KEY } from '@/hooks/use-wallet';
import { queryClient } from '@/lib/query-client';
import { useRoomStore } from '@/store/room.store';
import { LeavingRoom } from '../modals/leaving-room';
import { likelyOverlays, roomOverlays } from '../modals/overlay-table';
import { SafeComponentErrorBoundary } from '../modals/safe-component-error-boundary';
import type { SheetHost } from '../modals/sheet';
import { likelySheets, roomSheets } from '../modals/sheet-table';
import { closeRoomSheet, type SheetKey, useRoomModalsStore } from '../room-modals.store';
import type { RoomModel } from './use-room-model';

const SETTLED_MS = 2_500;

/** The names of these sheets in crash reports. All others are reported as "RoomModals". */
const REPORTED_AS: Partial<Record<SheetKey, string>> = { userCard: 'UserProfilePopout', gifts: 'GiftDrawer' };

interface RoomSheetsProps {
  model: RoomModel;
  onExit: () => void;
  onMinimize: () => void;
}

export function RoomSheets({ model, onExit, onMinimize }: RoomSheetsProps) {
  // Sheets may need any part of this store, so this subscribes to all of it.
  const opened = useRoomModalsStore();
  const news = useRoomStore(
    useShallow((s) => ({
      activeLeaderboardResult: s.activeLeaderboardResult,
      activeLuckyPocket: s.activeLuckyPocket,
      activeSuperRocketRain: s.activeSuperRocketRain,
      activeTakeover: s.activeTakeover,
      rocketStatus: s.rocketStatus,
      roomLevelUpEvent: s.roomLevelUpEvent,
      seatInvitation: s.seatInvitation,
    })),
  );
  const host: SheetHost = { ...model, wallet: useWallet(), news, opened };
  useEffect(() => {
    const timer = setTimeout(() => {
      for (const { preload } of [...likelySheets, ...likelyOverlays]) preload();
    }, SETTLED_MS);
    return () => clearTimeout(timer);
  }, []);

  const { activeSheet, game } = opened;
  useEffect(() => {
    // The user may have got gold from somebody since the last sheet, and not every backend reports that.
    if (activeSheet) void queryClient.refetchQueries({ queryKey: WALLET_QUERY_KEY, stale: true });
  }, [activeSheet]);
  // Closes only this sheet: it may open the next one before it closes itself.
  const close = useMemo(() => () => closeRoomSheet(activeSheet), [activeSheet]);
  const Sheet = activeSheet && activeSheet !== 'exitDialog' && roomSheets[activeSheet];
  return (
    <>
      {Sheet && (
        <SafeComponentErrorBoundary
          key={game ?? activeSheet}
          name={REPORTED_AS[activeSheet] ?? 'RoomModals'}
          onError={close}
        >
          <Sheet host={host} close={close} />
        </SafeComponentErrorBoundary>
      )}
      {Object.entries(roomOverlays).map(([overlay, Overlay]) => (
        <SafeComponentErrorBoundary key={overlay} name="RoomModals">
          <Overlay host={host} close={close} />
        </SafeComponentErrorBoundary>
      ))}
      {/* Outside the sheets' error boundaries, so that the user can leave whatever happens to them. */}
      {activeSheet === 'exitDialog' && (
        <LeavingRoom
          roomId={model.roomId}
          isOwner={model.isOwner}
          myUserId={model.myUserId}
          members={model.members}
          onMinimize={onMinimize}
          onExit={onExit}
        />
      )}
    </>
  );
}
