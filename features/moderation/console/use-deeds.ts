// What an official does to the user on the card. Each deed runs once, tells its outcome, and renews what it changed.
import { useQueryClient } from '@tanstack/react-query';
import {
  kickUserFromActiveRoom,
  submitOfficialBanRequest,
  tempBanUser,
  tempMuteUser,
  unbanUser,
  unmuteUser,
} from '@/features/rooms/api';
import { useOneAtATime } from '@/hooks/use-one-at-a-time';
import { AppAlert } from '@/lib/alert';
import { isOpenQuestion, showOutcome } from '@/lib/server-error';
import type { BanDuration, MuteDuration } from '../durations';

export const LOOKUP_KEY = 'moderation-lookup';
export const HISTORY_KEY = 'moderation-history';
export const QUOTA_KEY = 'moderation-ban-quota';

function useDeed(fallback: string, title = 'Error') {
  const client = useQueryClient();
  const { busy, run } = useOneAtATime();
  const act = (work: () => Promise<void>) =>
    run(async () => {
      try {
        await work();
      } catch (error) {
        // Without an answer it may have been done: the record tells before the button works again.
        if (isOpenQuestion(error))
          await Promise.allSettled(
            [HISTORY_KEY, LOOKUP_KEY, QUOTA_KEY].map((key) => client.invalidateQueries({ queryKey: [key] })),
          );
        showOutcome(error, title, fallback);
      }
    });
  return { busy, act };
}

export function useDeeds(targetId: string, onDone: () => void) {
  const client = useQueryClient();
  const renew = (...keys: string[]) => {
    for (const key of keys) void client.invalidateQueries({ queryKey: [key] });
  };
  const kick = useDeed('Failed to kick user.');
  const ban = useDeed('Failed to ban user.');
  const mute = useDeed('Failed to mute user.');
  const unban = useDeed('Failed to unban user.');
  const unmute = useDeed('Failed to unmute user.');
  const request = useDeed('Failed to submit ban request.', 'Request Failed');

  return {
    busy: {
      kick: kick.busy,
      ban: ban.busy,
      mute: mute.busy,
      unban: unban.busy,
      unmute: unmute.busy,
      request: request.busy,
    },
    kick: (_length: unknown, reason: string) =>
      kick.act(async () => {
        const answer = await kickUserFromActiveRoom(targetId, reason.trim());
        AppAlert.alert('Success', answer?.message || 'User kicked from room.');
        onDone();
      }),
    unban: () =>
      unban.act(async () => {
        await unbanUser(targetId);
        AppAlert.alert('Success', 'User unbanned successfully.');
        renew(HISTORY_KEY, LOOKUP_KEY);
      }),
    unmute: () =>
      unmute.act(async () => {
        await unmuteUser(targetId);
        AppAlert.alert('Success', 'User unmuted successfully.');
        renew(HISTORY_KEY, LOOKUP_KEY);
      }),
    ban: ({ days, minutes, label }: BanDuration, reason: string) =>
      ban.act(async () => {
        await tempBanUser(targetId, days, reason, minutes);
        AppAlert.alert('User Banned', `Applied ${label} ban.`);
        onDone();
        renew(HISTORY_KEY, LOOKUP_KEY, QUOTA_KEY);
      }),
    mute: ({ minutes, label }: MuteDuration, reason: string) =>
      mute.act(async () => {
        await tempMuteUser(targetId, minutes, reason);
        AppAlert.alert('User Muted', `Applied ${label} mute.`);
        onDone();
        renew(HISTORY_KEY, LOOKUP_KEY);
      }),
    request: ({ days, minutes }: BanDuration, reason: string) =>
      request.act(async () => {
        await submitOfficialBanRequest({
          targetUserId: targetId,
          reason,
          durationDays: days,
          durationMinutes: minutes,
        });
        AppAlert.alert(
          'Ban Request Sent 🛡️',
          'Your ban request has been submitted to the Admin Panel for review.',
        );
        onDone();
        renew(QUOTA_KEY);
      }),
  };
}

export type Deeds = ReturnType<typeof useDeeds>;
