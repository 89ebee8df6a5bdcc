import { inviteUserToSeat } from '@/features/rooms/api';
import { AppAlert } from '@/lib/alert';
import { showOutcome } from '@/lib/api/server-error';

/** Invites a listener to take a seat. They can decline. */
export async function inviteToSeat(roomId: string, userId: string): Promise<void> {
  try {
    await inviteUserToSeat(roomId, userId);
    AppAlert.alert('Seat Invitation', 'Seat invitation sent to member!');
  } catch (error) {
    showOutcome(error, 'Invite Failed', 'Could not send seat invite');
  }
}
