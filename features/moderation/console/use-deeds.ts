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

export function useDeeds(targetId: string, onDone: () => void) {
  const tell = (title: string, text: string) => {
    AppAlert.alert(title, text);
    onDone();
  };
  return {
    kick: useDeed((_length: unknown, reason: string) => kickUserFromActiveRoom(targetId, reason.trim()), {
      changes: MODERATION_KEYS,
      failure: ['Error', 'Failed to kick user.'],
      onDone: (answer) => tell('Success', answer?.message || 'User kicked from room.'),
    }),
    unban: useDeed(() => unbanUser(targetId), {
      changes: MODERATION_KEYS,
      failure: ['Error', 'Failed to unban user.'],
      onDone: () => tell('Success', 'User unbanned successfully.'),
    }),
    unmute: useDeed(() => unmuteUser(targetId), {
      changes: MODERATION_KEYS,
      failure: ['Error', 'Failed to unmute user.'],
      onDone: () => tell('Success', 'User unmuted successfully.'),
    }),
    ban: useDeed(
      ({ days, minutes }: BanDuration, reason: string) => tempBanUser(targetId, days, reason, minutes),
      {
        changes: MODERATION_KEYS,
        failure: ['Error', 'Failed to ban user.'],
        onDone: (_, { label }) => tell('User Banned', `Applied ${label} ban.`),
      },
    ),
    mute: useDeed(({ minutes }: MuteDuration, reason: string) => tempMuteUser(targetId, minutes, reason), {
      changes: MODERATION_KEYS,
      failure: ['Error', 'Failed to mute user.'],
      onDone: (_, { label }) => tell('User Muted', `Applied ${label} mute.`),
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
        onDone: () =>
          tell('Ban Request Sent 🛡️', 'Your ban request has been submitted to the Admin Panel for review.'),
      },
    ),
  };
}
