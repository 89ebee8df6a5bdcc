/*
 * Combines a seat from the server with the live room state and the identity of its user into what
 * the seat shows. The hook reads the stores first, then returns null for an empty seat, a masked
 * occupant for an anonymous user, or the full one. Microphone, speaking state and wave are worked
 * out once and shared by both kinds of occupant.
 */
import { useIdentityCacheStore } from '@/features/users/identity-cache.store';
import type { UserIdentity } from '@/shared/wire/identity';
import type { WireSeat } from '@/shared/wire/room';
import { useRoomStore } from '@/store/room.store';
import { useRoomIdentity } from '../identity/use-room-identity';
import type { SeatOccupant } from './room-seat';

interface SeatOccupantOptions {
  seat: WireSeat;
  identity?: UserIdentity;
  isSelf: boolean;
  isMyMicMuted: boolean;
  isMyAnonymous: boolean;
}

/** The occupant of a seat, with their current identity, microphone and speaking state. */
export function useSeatOccupant({
  seat,
  identity,
  isSelf,
  isMyMicMuted,
  isMyAnonymous,
}: SeatOccupantOptions): SeatOccupant | null {
  const { userId } = seat;
  const speaks = useRoomStore((s) => !!userId && !!s.speakingUsers[userId]);
  const isSpeakerOff = useRoomStore((s) => !!userId && !!s.speakerMutedUsers[userId]);
  // The live entry wins, then the value that came with the seat. If neither is known, the user
  // counts as muted.
  const isMuted = useRoomStore((s) => !!userId && (s.mutedUsers[userId] ?? seat.micMuted ?? true));
  const known = useRoomIdentity(userId, seat, identity);
  const isCached = useIdentityCacheStore((s) => !!userId && userId in s.usersById);
  // This return has to stay below the hooks, because React needs the same hooks in each render,
  // also when a seat becomes empty.
  if (!userId) return null;

  // The user's own microphone state comes from the caller, not from the room store.
  const isMicMuted = isSelf ? isMyMicMuted : isMuted;
  // For the user's own seat, the local choice is enough to hide them, even if the known identity
  // isn't anonymous yet.
  const isAnonymous = known.isAnonymous || (isSelf && isMyAnonymous);
  const shared = {
    userId,
    isMicMuted,
    isSpeaking: speaks && !isSpeakerOff && !isMicMuted && !seat.isMuted,
    isAnonymous,
    micWave: known.micWave,
  };
  // Must come before the full occupant, which carries the real name and avatar.
  if (isAnonymous) {
    return {
      ...shared,
      displayName: 'Anonymous',
      avatarFrame: null,
      // The identity still has the user's badges, which would reveal them.
      identity: {},
      customTitle: null,
      customFrame: null,
      avatarMode: 'static',
      avatarAnimatedUrl: null,
      avatarPosterUrl: null,
    };
  }
  return {
    ...shared,
    // Dots stand for the name until the identity has loaded.
    displayName: isCached || identity || seat.occupant ? known.displayName : '…',
    goldNameKey: known.goldNameKey,
    avatarUrl: known.avatarUrl ?? undefined,
    avatarFrame: known.avatarFrame,
    identity: identity?.identity ?? {},
    customTitle: known.customTitle,
    customFrame: known.customFrame,
    avatarMode: known.avatarMode,
    avatarAnimatedUrl: known.avatarAnimatedUrl,
    avatarPosterUrl: known.avatarPosterUrl,
  };
}
