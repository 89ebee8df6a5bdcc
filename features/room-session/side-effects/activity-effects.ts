// Handlers for events about pockets, battles, music and other activities in a room.

import { formatNumber } from '@/lib/formatters';
import { mayInvite } from '@/lib/pauses';
import { roomServices } from '@/lib/room-services';
import { runWithJitter } from '@/lib/time/run-with-jitter';
import type { PkBattle } from '@/shared/wire/room-activity';
import { isBlocked } from '@/store/room/blocked';
import type { ActiveLuckyPocket, Prank, SeatInvitation } from '@/store/room.store';
import { useRoomStore } from '@/store/room.store';
import { say } from './chat-effects';
import type { SideEffects } from './scene';

type DroppedPocket = ActiveLuckyPocket & { senderId?: string; senderName?: string };

const store = useRoomStore.getState;

const LAUNCH_MS = 3_000;

const kept = new Set<string>();
const keyOf = (name: string, roomId: string) => (name === 'super-rocket-status' ? [name] : [name, roomId]);

/** The queries that events keep up to date. After missed events, they must be loaded again. */
export const queriesKeptByEvents = (roomId: string) => [...kept].map((name) => keyOf(name, roomId));

function refreshing(...names: string[]): SideEffects[string] {
  for (const name of names) kept.add(name);
  return (_payload, { roomId, services }) => {
    for (const name of names) services.refresh(keyOf(name, roomId));
  };
}

const isQueued = () => store().setPk({ status: 'queued' });
const isIdle = () => store().setPk({ status: 'idle' });
const isInBattle = (battle: PkBattle) => store().setPk({ status: 'battle', battle });

export const activityEffects: SideEffects = {
  SPEAKING_STATE({ userId, isSpeaking }: { userId?: string; isSpeaking?: boolean }) {
    if (userId) store().setSpeakingUser(userId, Boolean(isSpeaking));
  },
  PRANK_THROWN: (prank: Prank) => store().setActivePrank(prank),
  SEAT_INVITATION_RECEIVED(invitation: SeatInvitation, { myUserId, services }) {
    const { targetUserId, hostUserId, hostName, inviterName } = invitation;
    const { seatInvitation, setSeatInvitation } = store();
    if ((targetUserId && targetUserId !== myUserId) || isBlocked(store(), hostUserId)) return;
    // A newer invitation may always replace the one on screen.
    if (seatInvitation || mayInvite(`${hostName || inviterName}`, services.now()))
      setSeatInvitation(invitation);
  },

  LUCKY_POCKET_DROPPED(payload: DroppedPocket & { pocket?: DroppedPocket }, { services }) {
    const pocket = payload.pocket ?? payload;
    if (pocket.totalCoins) store().setActiveLuckyPocket(pocket);
    const coins = payload.totalCoins || pocket.totalCoins || 1000;
    say({
      id: `lp-${services.now()}`,
      userId: pocket.creatorId || payload.senderId || 'system',
      userName: payload.senderName || pocket.creatorName || '🧧 Lucky Pocket',
      text: `dropped a bag of 🪙 ${formatNumber(coins)} coins!`,
      isSystem: true,
    });
  },
  LUCKY_POCKET_GRABBED(grab: Parameters<ReturnType<typeof store>['updateLuckyPocket']>[0]) {
    if (grab.pocketId) store().updateLuckyPocket(grab);
  },
  LUCKY_POCKET_ENDED({ pocketId }: { pocketId?: string }) {
    if (pocketId && pocketId === store().activeLuckyPocket?.pocketId) store().setActiveLuckyPocket(null);
  },

  PK_QUEUED: isQueued,
  PK_QUEUE_LEFT: isIdle,
  PK_CANCELLED: isIdle,
  PK_READY: isInBattle,
  PK_STARTED: isInBattle,
  PK_RESOLVED: isInBattle,
  PK_PROGRESS({ battleId, scoreA, scoreB, diamondsA, diamondsB }: PkBattle) {
    const { pk } = store();
    if (pk.status !== 'battle' || pk.battle.battleId !== battleId || pk.battle.status === 'resolved') return;
    isInBattle({
      ...pk.battle,
      scoreA,
      scoreB,
      diamondsA: diamondsA ?? pk.battle.diamondsA ?? 0,
      diamondsB: diamondsB ?? pk.battle.diamondsB ?? 0,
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
  ROCKET_LAUNCH_TRIGGERED: (_payload, { roomId }) =>
    runWithJitter(`launch ${roomId}`, LAUNCH_MS, () => roomServices.requestResync()),
  SUPER_ROCKET_UPDATE: refreshing('room-rocket', 'super-rocket-status', 'room-rocket-fallback'),
  DERIZED_TASK_COMPLETED: refreshing('derized-tasks'),
  GENIE_BOUNTY_LEVEL_UP: refreshing('genies-bounty'),
  MUSIC_NOW_PLAYING: refreshing('room-music'),
  WEDDING_BAR_COUNTDOWN: refreshing('wedding'),
  WEDDING_COMMENCED: refreshing('wedding'),
};
