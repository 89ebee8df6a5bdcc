// Everything that can lie over a room. What is open is decided by the stores; here it is drawn.
import { useEffect, useMemo, useState } from 'react';
import { LeavingRoom } from './modals/leaving-room';
import { likelyOverlays, roomOverlays } from './modals/overlay-table';
import type { RoomModalsProps } from './modals/room-modals-props';
import { SafeComponentErrorBoundary } from './modals/safe-component-error-boundary';
import type { SheetHost } from './modals/sheet';
import { likelySheets, roomSheets } from './modals/sheet-table';
import { closeRoomSheet, type SheetKey, useRoomModalsStore } from './room-modals.store';

export type { RoomModalsProps } from './modals/room-modals-props';

const SETTLED_MS = 2_500;

/** Crash reports know these by other names. */
const REPORTED_AS: Partial<Record<SheetKey, string>> = {
  userProfileModalVisible: 'UserProfilePopout',
  giftDrawerVisible: 'GiftDrawer',
};

export function RoomModals(props: RoomModalsProps) {
  // The sheets live on nothing else, so every change of the store concerns them.
  const modals = useRoomModalsStore();
  const [isBlindDateOpen, setBlindDateOpen] = useState(false);
  const { activeSheet } = modals;
  const close = useMemo(() => () => closeRoomSheet(activeSheet), [activeSheet]);
  useEffect(() => {
    const timer = setTimeout(() => {
      for (const { preload } of [...likelySheets, ...likelyOverlays]) preload();
    }, SETTLED_MS);
    return () => clearTimeout(timer);
  }, []);

  const { allMembersList, seatedUsersList } = props;
  const host: SheetHost = {
    ...props,
    modals,
    roomMembers: allMembersList.length ? allMembersList : seatedUsersList,
    isBlindDateOpen,
    setBlindDateOpen,
  };
  const Sheet = activeSheet && roomSheets[activeSheet];
  return (
    <>
      {Sheet && (
        <SafeComponentErrorBoundary
          key={activeSheet}
          name={REPORTED_AS[activeSheet] ?? activeSheet}
          onError={close}
        >
          <Sheet host={host} close={close} />
        </SafeComponentErrorBoundary>
      )}
      {Object.entries(roomOverlays).map(([name, Overlay]) => (
        <SafeComponentErrorBoundary key={name} name={name}>
          <Overlay host={host} close={close} />
        </SafeComponentErrorBoundary>
      ))}
      {/* Whatever becomes of the sheets, the way out stays open. */}
      {props.exitOrMinimizeModalVisible && (
        <LeavingRoom
          roomId={props.roomId}
          isOwner={props.isOwner}
          myUserId={props.myUserId}
          members={host.roomMembers}
          onMinimize={props.handleMinimizeRoom}
          onExit={props.handleExitRoom}
        />
      )}
    </>
  );
}
