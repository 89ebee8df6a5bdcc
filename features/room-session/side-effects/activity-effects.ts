// Handlers for events about invitations, pockets, music and other activities in a room.

import type { QueryKey } from '@tanstack/react-query';
import { formatNumber } from '@/lib/formatters';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import { mayInvite } from '@/lib/rate-limit';
import { roomServices } from '@/lib/room-services';
import type { ActiveLuckyPocket, SeatInvitation } from '@/store/room.store';
import { resyncWithJitter, useRoomStore } from '@/store/room.store';
import { say } from './chat-effects';
import type { SideEffects } from './scene';

type DroppedPocket = ActiveLuckyPocket & { senderId?: string; senderName?: string };

const store = useRoomStore.getState;

const LAUNCH_MS = 3_000;

type KeyOf = (roomId: string) => QueryKey;
const keys = APP_QUERY_KEYS.room;
const kept: KeyOf[] = [];

/** The queries that events keep up to date. After missed events, they must be loaded again. */
export const queriesKeptByEvents = (roomId: string) => kept.map((keyOf) => keyOf(roomId));

/**
 * Makes a handler that reloads each query at a random moment within its time, because everybody in the room gets the
 * event at once.
 */
function refreshing(...queries: [keyOf: KeyOf, withinMs: number][]): SideEffects[string] {
  for (const [keyOf] of queries) kept.push(keyOf);
  return (_payload, { roomId, services }) => {
    for (const [keyOf, withinMs] of queries) services.refresh(keyOf(roomId), withinMs);
  };
}

export const activityEffects: SideEffects = {
  SPEAKING_STATE({ userId, isSpeaking }: { userId?: string; isSpeaking?: boolean }) {
    if (userId) store().setSpeakingUser(userId, Boolean(isSpeaking));
  },

  SEAT_INVITATION_RECEIVED({ hostName, inviterName }: SeatInvitation, { before }) {
    const { seatInvitation, setSeatInvitation } = store();
    // `mayInvite` limits how often invitations appear. Replacing the one on screen is always allowed.
    if (before.seatInvitation || !seatInvitation) return;
    if (!mayInvite(`${hostName || inviterName}`)) setSeatInvitation(null);
  },

  LUCKY_POCKET_DROPPED(payload: DroppedPocket & { pocket?: DroppedPocket }, { services }) {
    const pocket = payload.pocket ?? payload;
    const coins = payload.totalCoins || pocket.totalCoins || 1000;
    say({
      id: `lp-${services.now()}`,
      userId: pocket.creatorId || payload.senderId || 'system',
      userName: payload.senderName || pocket.creatorName || '🧧 Lucky Pocket',
      text: `dropped a bag of 🪙 ${formatNumber(coins)} coins!`,
      isSystem: true,
    });
  },

  ROOM_MUSIC_PLAYBACK_ERROR({ roomId, url }: { roomId?: string; url?: string }, { myUserId }) {
    const { room } = store();
    const isController =
      myUserId !== null &&
      [room?.syncedMusic?.playedByUserId, room?.ownerId].some((userId) => String(userId) === myUserId);
    if (roomId && isController) roomServices.handleListenerMusicPlaybackError(roomId, true, myUserId, url);
  },

  // A launch can pin the room, tag it and name its champion. Only a snapshot includes that. It is loaded
  // while everybody watches the rocket.
  ROCKET_LAUNCH_TRIGGERED: () => resyncWithJitter(LAUNCH_MS),
  // Only a snapshot has the new owner's name, and the welcome message that they may edit now.
  ROOM_OWNERSHIP_TRANSFERRED: () => resyncWithJitter(LAUNCH_MS),
  // This event is about the rockets of all rooms. The room's own rocket also has its own events, so its query can wait.
  SUPER_ROCKET_UPDATE: refreshing(
    [() => keys.superRocket, 2_000],
    [keys.rocketRanking, 2_000],
    [keys.rocket, 60_000],
  ),
  DERIZED_TASK_COMPLETED: refreshing([keys.newbieTasks, 2_000]),
  GENIE_BOUNTY_LEVEL_UP: refreshing([keys.bounty, 2_000]),
};
