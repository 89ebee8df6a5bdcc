// Collects what the room and the voice server know about each user, to decide who is heard.
import { seatUserId } from '@/shared/seat-user-id';
import type { RoomMusic } from '@/shared/wire/room';
import { useRoomStore } from '@/store/room.store';
import type { RemoteUser } from '../media/types';
import type { SubscriptionPolicyInput } from '../policies/subscriptions';

type Facts = Pick<
  SubscriptionPolicyInput,
  | 'allPublishingUserIds'
  | 'musicUserId'
  | 'musicUserIds'
  | 'mutedUserIds'
  | 'nonPublishingUserIds'
  | 'livekitEligibleUserIds'
  | 'bannedUserIds'
> & {
  /** Users whose audio is muted, and who may unmute it. */
  silentUserIds: string[];
  /** Why a user can't be heard, by user id. */
  reasons: Map<string, string>;
};

/** The ids of the users who play music in the room. `current` is the one whom the room names, else the first. */
export function findMusicUsers(music: RoomMusic | null | undefined) {
  const all = Object.entries(music?.tracks ?? {}).flatMap(([userId, track]) =>
    track?.isPlaying ? [userId] : [],
  );
  const player = music?.isPlaying && music.playedByUserId ? String(music.playedByUserId) : undefined;
  if (player && !all.includes(player)) all.push(player);
  return { all, current: player ?? all[0] };
}

export function gatherRoomFacts(remoteUsers: readonly RemoteUser[], seatedUserIds: readonly string[]): Facts {
  const { room, mutedUsers } = useRoomStore.getState();
  const seats = (room?.seatsArray ?? []).map((seat) => ({ userId: seatUserId(seat), isMuted: seat.isMuted }));
  const seated = new Set([...seats.map(({ userId }) => userId), ...seatedUserIds].filter(Boolean));
  const silenced = new Set(seats.flatMap(({ userId, isMuted }) => (isMuted ? [userId] : [])));
  const music = findMusicUsers(room?.syncedMusic);

  const allPublishingUserIds = new Set<string>();
  const eligible = new Set<string>();
  const banned = new Set<string>();
  const nonPublishingUserIds = new Set<string>();
  const mutedUserIds = new Set<string>();
  const silentUserIds: string[] = [];
  const reasons = new Map<string, string>();

  for (const { userId, isSpeaking, rights, audio } of remoteUsers) {
    const microphone = audio.find(({ isMicrophone }) => isMicrophone);
    const isBanned = rights !== null && !rights.canPublish && !rights.canSubscribe;
    if (audio.length > 0) allPublishingUserIds.add(userId);
    else reasons.set(userId, 'no audio track published');
    if (isBanned) {
      banned.add(userId);
      reasons.set(userId, 'user banned or removed');
    } else if (audio.some(({ isMuted }) => !isMuted)) eligible.add(userId);
    else if (audio.length > 0) silentUserIds.push(userId);

    const isOpen = microphone !== undefined && !microphone.isMuted && rights?.canPublish !== false;
    // Whoever can be heard now counts as seated and unmuted, because the room's state may be outdated.
    const isLive = isOpen && (isSpeaking || userId === music.current);
    if (!seated.has(userId) && !isLive) {
      nonPublishingUserIds.add(userId);
      if (!reasons.has(userId)) reasons.set(userId, 'not in seatedUserIds');
    }
    const isMutedByRoom = silenced.has(userId) || Boolean(mutedUsers[userId]);
    if (microphone?.isMuted || (!isLive && isMutedByRoom)) {
      mutedUserIds.add(userId);
      const byRoom = silenced.has(userId) ? 'seat force-muted' : 'user muted in room store';
      reasons.set(userId, isMutedByRoom ? byRoom : 'mic track publication muted');
    }
  }
  return {
    allPublishingUserIds,
    livekitEligibleUserIds: eligible,
    bannedUserIds: banned,
    nonPublishingUserIds,
    mutedUserIds,
    musicUserId: music.current,
    musicUserIds: music.all,
    silentUserIds,
    reasons,
  };
}
