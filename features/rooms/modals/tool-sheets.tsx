/*
 * Mounts the toolbox menu and the music manager while their flags in the room-modals store are
 * set. The menu's entries don't render other sheets themselves: they pass a key to
 * `openRoomSheet`. Closing goes the same way, through `closeRoomSheet` with the sheet's own flag,
 * so this component holds no state of its own.
 */
import { RoomMusicManagerModal } from '@/features/room-music/room-music-manager-modal';
import { RoomMoreMenuModal } from '@/features/room-tools/room-more-menu-modal';
import {
  closeRoomSheet,
  openRoomSheet,
  type SheetKey,
  useRoomModalsStore,
} from '@/features/rooms/room-modals.store';
import type { RoomModalsProps } from './room-modals-props';

type Host = Pick<RoomModalsProps, 'room' | 'isOwner' | 'isModerator' | 'canWatch' | 'refetchRoom'>;

/**
 * Calling `opening(key)` in the JSX opens nothing yet; it builds the handler that a press runs
 * later. `void` drops the result of `openRoomSheet`, so the handler returns undefined.
 */
const opening = (sheet: SheetKey) => () => void openRoomSheet(sheet);

/** The toolbox and the music. */
export function ToolSheets({ room, isOwner, isModerator, canWatch, refetchRoom }: Host) {
  // Selects a single flag, so changes to other fields of the store don't rerender this component.
  const isMenuOpen = useRoomModalsStore((s) => s.moreMenuVisible);
  const isMusicOpen = useRoomModalsStore((s) => s.musicModalVisible);
  return (
    <>
      {isMenuOpen && (
        <RoomMoreMenuModal
          visible
          roomId={room._id}
          roomName={room.roomName}
          isOwnerOrAdmin={isModerator}
          isHost={isOwner}
          canWatch={canWatch}
          onOpenMusic={opening('musicModalVisible')}
          onOpenTheme={opening('themeSelectorModalVisible')}
          onOpenGames={opening('gamesHubModalVisible')}
          onOpenLuckyPocket={opening('luckyPocketModalVisible')}
          onOpenWatch={opening('watchPickerVisible')}
          onOpenDailyTasks={opening('dailyRoomTasksModalVisible')}
          onOpenDerizedTasks={opening('derizedTasksVisible')}
          onOpenGeniesBounty={isOwner ? opening('geniesBountyVisible') : undefined}
          onOpenInviteFriends={opening('inviteFriendsVisible')}
          onChatCleared={() => {}}
          onClose={() => closeRoomSheet('moreMenuVisible')}
        />
      )}
      {isMusicOpen && (
        <RoomMusicManagerModal
          visible
          roomId={room._id}
          currentMusic={room.syncedMusic}
          isHostOrAdmin={isModerator}
          onSynced={refetchRoom}
          onClose={() => closeRoomSheet('musicModalVisible')}
        />
      )}
    </>
  );
}
