// Appoints an admin of a room, or removes the role. All lists of admins show the change at once.
import { isModerationRefusal } from '@/features/rooms';
import { setRoomAdmin } from '@/features/rooms/api';
import { showModerationNotice } from '@/features/rooms/room-modals.store';
import { AppAlert } from '@/lib/alert';
import { perform } from '@/lib/api/perform';
import { showOutcome } from '@/lib/api/server-error';
import { t } from '@/lib/i18n/i18n';
import { tapFailure, tapSuccess, tapWarning } from '@/lib/platform/haptics';
import { queryClient } from '@/lib/query-client';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import { roomServices } from '@/lib/room-services';
import type { RoomSnapshot } from '@/shared/wire/room';
import { useRoomStore } from '@/store/room.store';
import { adminLimitOf } from '../parts/admin-limit';

const withAdmin = (admins: string[] = [], userId: string, isAdmin: boolean) => [
  ...admins.filter((id) => id !== userId),
  ...(isAdmin ? [userId] : []),
];

/** Updates the lists of admins on this phone. Changes this user's entry only, so that other changes are kept. */
function show(roomId: string, userId: string, isAdmin: boolean): void {
  queryClient.setQueryData<RoomSnapshot>(
    APP_QUERY_KEYS.room.detail(roomId),
    (room) => room && { ...room, admins: withAdmin(room.admins, userId, isAdmin) },
  );
  const { room, patchRoom } = useRoomStore.getState();
  if (room?._id === roomId) patchRoom({ admins: withAdmin(room.admins, userId, isAdmin) });
}

/** Resolves to whether it succeeded. Errors are shown to the user here. */
export async function changeAdmin(room: RoomSnapshot, userId: string, isAdmin: boolean): Promise<boolean> {
  const limit = adminLimitOf(room);
  if (isAdmin && (room.admins?.length ?? 0) >= limit) {
    const level = room.level || 1;
    tapWarning();
    AppAlert.alert(
      t('rooms:adminLimitReachedTitle'),
      t('rooms:adminLimitReachedDesc', { level, max: limit }),
    );
    return false;
  }
  return perform(() => setRoomAdmin(room._id, userId, isAdmin), {
    changes: [],
    optimisticUpdate: () => {
      show(room._id, userId, isAdmin);
      return () => show(room._id, userId, !isAdmin);
    },
    onDone: tapSuccess,
    failure: (error) => {
      tapFailure();
      if (isModerationRefusal(error)) showModerationNotice(error);
      else showOutcome(error, 'Action Failed', 'Could not update room admin.');
      // Loads the room again for its current admins.
      roomServices.requestResync();
    },
  });
}
