// Events about battles, lucky pockets and invitations to a seat. They also apply while the room is still
// loading, because its snapshot may be older than they are, or not contain them at all.
import type { PkBattle } from '@/shared/wire/room-activity';
import { isBlocked } from '../blocked';
import type { ActiveLuckyPocket, LuckyPocketGrab, RoomState, SeatInvitation } from '../state';
import type { Reducers } from './reducer';

// Returns a new object each time, because `askBattle` compares them to notice that an event has changed the battle.
const idle = () => ({ pk: { status: 'idle' } as const });
const inBattle = (_state: RoomState, battle: PkBattle) => ({ pk: { status: 'battle', battle } as const });

export interface LuckyPocketGrabbed {
  pocketId?: string;
  userId: string;
  userName: string;
  amount: number;
  remainingShares?: number;
}

/** Adds somebody's share to the active pocket. Undefined if the share is from another pocket. */
export function withGrab(
  { activeLuckyPocket: pocket }: RoomState,
  grab: LuckyPocketGrabbed,
  now: number,
): Partial<RoomState> | undefined {
  if (!pocket || pocket.pocketId !== grab.pocketId) return;
  const { userId, userName, amount } = grab;
  const grabs = pocket.grabs ?? [];
  const entry: LuckyPocketGrab = { userId, userName, amount, grabbedAt: new Date(now).toISOString() };
  const isKnown = grabs.some((held) => String(held.userId) === String(userId));
  const activeLuckyPocket = {
    ...pocket,
    grabs: isKnown
      ? grabs.map((held) => (String(held.userId) === String(userId) ? { ...held, amount } : held))
      : [...grabs, entry],
    remainingShares: grab.remainingShares ?? Math.max(0, (pocket.remainingShares ?? 0) - 1),
    remainingCoins: Math.max(0, (pocket.remainingCoins ?? 0) - amount),
  };
  return { activeLuckyPocket };
}

export const visitEvents: Reducers<RoomState> = {
  PK_QUEUED: () => ({ pk: { status: 'queued' } }),
  PK_QUEUE_LEFT: idle,
  PK_CANCELLED: idle,
  PK_READY: inBattle,
  PK_STARTED: inBattle,
  PK_RESOLVED: inBattle,
  PK_PROGRESS({ pk }, { battleId, scoreA, scoreB, diamondsA, diamondsB }: PkBattle) {
    if (pk.status !== 'battle' || pk.battle.battleId !== battleId || pk.battle.status === 'resolved') return;
    const battle = {
      ...pk.battle,
      scoreA,
      scoreB,
      diamondsA: diamondsA ?? pk.battle.diamondsA ?? 0,
      diamondsB: diamondsB ?? pk.battle.diamondsB ?? 0,
    };
    return { pk: { status: 'battle', battle } };
  },

  LUCKY_POCKET_DROPPED(_state, payload: ActiveLuckyPocket & { pocket?: ActiveLuckyPocket }) {
    const pocket = payload.pocket ?? payload;
    return pocket.totalCoins ? { activeLuckyPocket: pocket } : undefined;
  },
  LUCKY_POCKET_GRABBED: (state, grab: LuckyPocketGrabbed, { now }) => withGrab(state, grab, now),
  LUCKY_POCKET_ENDED({ activeLuckyPocket: pocket }, { pocketId }: { pocketId?: string }) {
    if (pocket && pocket.pocketId === pocketId) return { activeLuckyPocket: null };
  },

  SEAT_INVITATION_RECEIVED(state, invitation: SeatInvitation, { myUserId }) {
    const { targetUserId, hostUserId } = invitation;
    if ((targetUserId && targetUserId !== myUserId) || isBlocked(state, hostUserId)) return;
    return { seatInvitation: invitation };
  },
};
