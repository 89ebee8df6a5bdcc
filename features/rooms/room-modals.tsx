// Everything that can lie over a room. What is open is decided by the stores; here it is drawn.
import { useMemo } from 'react';
import { ExitDialog } from './modals/exit-dialog';
import { roomOverlays } from './modals/overlay-table';
import type { RoomModalsProps } from './modals/room-modals-props';
import { SafeComponentErrorBoundary } from './modals/safe-component-error-boundary';
import { roomSheets } from './modals/sheet-table';
import { closeRoomSheet, useRoomModalsStore } from './room-modals.store';

export type { RoomModalsProps } from './modals/room-modals-props';

export function RoomModals(props: RoomModalsProps) {
  // The sheets live on nothing else, so every change of the store concerns them.
  const modals = useRoomModalsStore();
  const { activeSheet } = modals;
  const close = useMemo(() => () => closeRoomSheet(activeSheet), [activeSheet]);
  const host = { ...props, modals };
  const Sheet = activeSheet && roomSheets[activeSheet];
  return (
    <>
      {Sheet && (
        <SafeComponentErrorBoundary key={activeSheet} name={activeSheet} onError={close}>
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
        <ExitDialog onMinimize={props.handleMinimizeRoom} onExit={props.handleExitRoom} />
      )}
    </>
  );
}
