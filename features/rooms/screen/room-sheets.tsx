// Everything that can lie over a room. What is open is decided by the stores; here it is drawn.
import { useEffect, useMemo } from 'react';
import { useShallow } from 'zustand/react/shallow';
import { useWallet } from '@/hooks/use-wallet';
import { useRoomStore } from '@/store/room.store';
import { LeavingRoom } from '../modals/leaving-room';
import { likelyOverlays, roomOverlays } from '../modals/overlay-table';
import { SafeComponentErrorBoundary } from '../modals/safe-component-error-boundary';
import type { SheetHost } from '../modals/sheet';
import { likelySheets, roomSheets } from '../modals/sheet-table';
import { closeRoomSheet, useRoomModalsStore } from '../room-modals.store';
import type { RoomModel } from './use-room-model';

const SETTLED_MS = 2_500;

interface RoomSheetsProps {
  model: RoomModel;
  onExit: () => void;
  onMinimize: () => void;
}

export function RoomSheets({ model, onExit, onMinimize }: RoomSheetsProps) {
  // The sheets live on nothing else, so every change of the store concerns them.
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
  // Its own alone: a sheet may open the next one before it closes.
  const close = useMemo(() => () => closeRoomSheet(activeSheet), [activeSheet]);
  const name = game ?? activeSheet;
  const Sheet = activeSheet && activeSheet !== 'wayOut' && roomSheets[activeSheet];
  return (
    <>
      {Sheet && (
        <SafeComponentErrorBoundary key={name} name={`${name}`} onError={close}>
          <Sheet host={host} close={close} />
        </SafeComponentErrorBoundary>
      )}
      {Object.entries(roomOverlays).map(([overlay, Overlay]) => (
        <SafeComponentErrorBoundary key={overlay} name={overlay}>
          <Overlay host={host} close={close} />
        </SafeComponentErrorBoundary>
      ))}
      {/* Whatever becomes of the sheets, the way out stays open. */}
      {activeSheet === 'wayOut' && (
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
