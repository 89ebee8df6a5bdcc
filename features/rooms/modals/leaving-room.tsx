// The ways out of a room. Owners can hand it over first.
import { useState } from 'react';
import { transferRoomOwnership } from '@/features/rooms/api';
import { closeRoomSheet } from '@/features/rooms/room-modals.store';
import { useOneAtATime } from '@/hooks/use-one-at-a-time';
import { AppAlert } from '@/lib/alert';
import { ApiError } from '@/lib/api/client';
import { isOutcomeUnknown, showOutcome } from '@/lib/api/server-error';
import { t } from '@/lib/i18n/i18n';
import { isAnonymousId } from '@/shared/anonymous-id';
import type { UserIdentity } from '@/shared/wire/identity';
import { onDemand } from '@/ui/on-demand';
import { ExitDialog } from './exit-dialog';
import { SafeComponentErrorBoundary } from './safe-component-error-boundary';

const TransferOwnershipModal = onDemand(() =>
  import('@/features/room-administration/transfer-ownership-modal').then(
    (code) => code.TransferOwnershipModal,
  ),
);

interface LeavingRoomProps {
  roomId: string;
  isOwner: boolean;
  myUserId: string | null;
  /**
   * May include the user and anonymous people. Both are filtered out before anyone is offered as
   * the new owner.
   */
  members: UserIdentity[];
  onMinimize: () => void;
  onExit: () => void;
}

/**
 * Error codes from the server and their translation keys, without the `rooms:` prefix, which is
 * added where the text is looked up.
 */
const REFUSALS: Record<string, string> = {
  NEW_OWNER_NOT_ELIGIBLE: 'transferOwnerNotEligible',
  NEW_OWNER_ALREADY_OWNS_ROOM: 'transferOwnerAlreadyOwns',
  NEW_OWNER_NOT_IN_ROOM: 'transferOwnerNotInRoom',
  UPDATE_REQUIRED: 'transferOwnerUnsupported',
};

/** The translation key for a failure. Older servers don't know this endpoint. */
function reasonOf(error: unknown): string {
  if (!(error instanceof ApiError)) return 'transferOwnerFailed';
  const isUnknown = error.status === 404 || error.status === 426;
  // A listed code wins over the status. A 404 with NEW_OWNER_NOT_IN_ROOM says that the person
  // isn't in the room, while a 404 without a listed code says that handing over isn't supported.
  return REFUSALS[error.code ?? ''] ?? (isUnknown ? 'transferOwnerUnsupported' : 'transferOwnerFailed');
}

export function LeavingRoom({ roomId, isOwner, myUserId, members, onMinimize, onExit }: LeavingRoomProps) {
  /**
   * The people who could take over the room when the list of them was opened. The list keeps showing them if an event
   * reports the new owner before the response arrives.
   */
  const [heirs, setHeirs] = useState<UserIdentity[] | null>(null);
  const { busy, run } = useOneAtATime();
  // Worked out again at each render, so the list follows people who come and go while the user is
  // still the owner. For anyone else it is empty, which also hides the link in the exit dialog.
  const candidates = isOwner
    ? members.filter(({ userId }) => userId !== myUserId && !isAnonymousId(userId))
    : [];
  const handOver = (newOwnerId: string) =>
    run(async () => {
      try {
        await transferRoomOwnership(roomId, newOwnerId);
        // Reached only if the transfer has succeeded. After a failure the list stays open, so the
        // owner can pick someone else or leave anyway.
        onExit();
      } catch (error) {
        const reason = t(`rooms:${reasonOf(error)}`);
        if (isOutcomeUnknown(error)) showOutcome(error, reason);
        else AppAlert.alert(reason);
      }
    });
  if (!heirs)
    return (
      <ExitDialog
        onMinimize={onMinimize}
        onExit={onExit}
        onHandOver={candidates.length > 0 ? () => setHeirs(candidates) : undefined}
      />
    );
  // If the list crashes, clearing `heirs` brings back the exit dialog, so the user can still
  // leave.
  return (
    <SafeComponentErrorBoundary name="RoomModals" onError={() => setHeirs(null)}>
      <TransferOwnershipModal
        visible
        candidates={isOwner ? candidates : heirs}
        busy={busy}
        onClose={() => closeRoomSheet('exitDialog')}
        onPick={(userId) => void handOver(userId)}
        onLeaveAnyway={onExit}
      />
    </SafeComponentErrorBoundary>
  );
}
