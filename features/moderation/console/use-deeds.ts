// The actions of an official against the user on the card.
import {
  kickUserFromActiveRoom,
  submitOfficialBanRequest,
  tempBanUser,
  tempMuteUser,
  unbanUser,
  unmuteUser,
} from '@/features/rooms/api';
import { useDeed } from '@/hooks/use-deed';
import { AppAlert } from '@/lib/alert';
import type { BanDuration, MuteDuration } from '../durations';
import { MODERATION_KEYS } from '../keys';
import type { Sanction } from './sanction-dialog';

/**
 * Each key is named after a staff action, so the card can look up `deeds[action]` for any button.
 * `ban`, `mute` and `request` start from a dialog and report back through `onDone`; the other
 * three only show an alert. All of them list the same changed queries, because each can alter the
 * lookup, the history or the ban quota.
 */
export function useDeeds(targetId: string, onDone: (sanction: Sanction) => void) {
  // Shared ending of the three deeds that have a dialog. The sanction's name goes to `onDone`, so
  // the receiver can tell which dialog is finished.
  const tell = (sanction: Sanction, title: string, text: string) => {
    AppAlert.alert(title, text);
    onDone(sanction);
  };
  return {
    kick: useDeed(() => kickUserFromActiveRoom(targetId, 'Kicked from room by moderator'), {
      // After a lost response, the reloaded history shows whether the user was kicked.
      changes: MODERATION_KEYS,
      isShownByOnDone: true,
      failure: ['Error', 'Failed to kick user.'],
      // `||` also replaces an empty message, so the alert is not left blank.
      onDone: (answer) => AppAlert.alert('Success', answer?.message || 'User kicked from room.'),
    }),
    unban: useDeed(() => unbanUser(targetId), {
      changes: MODERATION_KEYS,
      failure: ['Error', 'Failed to unban user.'],
      onDone: () => AppAlert.alert('Success', 'User unbanned successfully.'),
    }),
    unmute: useDeed(() => unmuteUser(targetId), {
      changes: MODERATION_KEYS,
      failure: ['Error', 'Failed to unmute user.'],
      onDone: () => AppAlert.alert('Success', 'User unmuted successfully.'),
    }),
    ban: useDeed(
      ({ days, minutes }: BanDuration, reason: string) => tempBanUser(targetId, days, reason, minutes),
      {
        changes: MODERATION_KEYS,
        failure: ['Error', 'Failed to ban user.'],
        // The second argument is the duration given to `run`. For "1 Hour" the call carries 1/24
        // days and 60 minutes, and the alert reads "Applied 1 Hour ban."
        onDone: (_, { label }) => tell('ban', 'User Banned', `Applied ${label} ban.`),
      },
    ),
    mute: useDeed(({ minutes }: MuteDuration, reason: string) => tempMuteUser(targetId, minutes, reason), {
      changes: MODERATION_KEYS,
      failure: ['Error', 'Failed to mute user.'],
      onDone: (_, { label }) => tell('mute', 'User Muted', `Applied ${label} mute.`),
    }),
    request: useDeed(
      ({ days, minutes }: BanDuration, reason: string) =>
        submitOfficialBanRequest({
          targetUserId: targetId,
          reason,
          durationDays: days,
          durationMinutes: minutes,
        }),
      {
        changes: MODERATION_KEYS,
        failure: ['Request Failed', 'Failed to submit ban request.'],
        // Nothing is applied to the user yet, so the text speaks of a request and names no
        // duration.
        onDone: () =>
          tell(
            'request',
            'Ban Request Sent 🛡️',
            'Your ban request has been submitted to the Admin Panel for review.',
          ),
      },
    ),
  };
}
