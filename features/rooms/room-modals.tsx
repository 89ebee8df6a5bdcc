// Everything that can lie over a room. What is open is decided by the stores; here it is drawn.
import { ComingSheet } from '@/ui/sheets/coming-sheet';
import { EmojiQuickPicker } from './chat/emoji-quick-picker';
import { ExitDialog } from './modals/exit-dialog';
import type { RoomModalsProps } from './modals/room-modals-props';
import { SafeComponentErrorBoundary } from './modals/safe-component-error-boundary';
import { ToolSheets } from './modals/tool-sheets';
import { closeRoomSheet, resetRoomModals, useRoomModalsStore } from './room-modals.store';
import { comingSheets } from './screen/children';
import { SeatSheets } from './seat-sheets/seat-sheets';

export type { RoomModalsProps } from './modals/room-modals-props';

export function RoomModals(host: RoomModalsProps) {
  return (
    <>
      <SafeComponentErrorBoundary name="RoomModals" onError={resetRoomModals}>
        <Sheets {...host} />
      </SafeComponentErrorBoundary>
      {/* Whatever becomes of the sheets, the way out stays open. */}
      {host.exitOrMinimizeModalVisible && (
        <ExitDialog onMinimize={host.handleMinimizeRoom} onExit={host.handleExitRoom} />
      )}
    </>
  );
}

function Sheets(host: RoomModalsProps) {
  const activeSheet = useRoomModalsStore((s) => s.activeSheet);
  const coming = activeSheet && comingSheets[activeSheet];
  return (
    <>
      <SeatSheets {...host} />
      <ToolSheets {...host} />
      {coming && (
        <ComingSheet key={activeSheet} visible {...coming} onClose={() => closeRoomSheet(activeSheet)} />
      )}
      {host.emojiPickerVisible && (
        <EmojiQuickPicker
          visible
          onSelectEmoji={host.handleSelectReactionEmoji}
          onClose={host.handleCloseEmojiPicker}
        />
      )}
    </>
  );
}
