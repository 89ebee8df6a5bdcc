// What a battle looks like at a given time.

import { shortClock } from '@/lib/time/duration';
import type { PkBattle } from '@/shared/wire/room-activity';
import { hues } from '@/ui/theme';

const ROOM_BATTLE_MS = 300_000;
const LAST_SECONDS = 10;

/** A is blue and on the left, B is pink and on the right. */
export type PkSide = 'A' | 'B';

/** `ring` is also the colour around the seats of a team. */
export const SIDE_COLORS = {
  A: { ring: hues.sky[400], text: hues.sky[300], fill: ['#0ea5e9', hues.sky[400]] },
  B: { ring: hues.pink[500], text: '#f9a8d4', fill: [hues.pink[400], hues.pink[500]] },
} as const;

export interface BattleView {
  isTeam: boolean;
  isPending: boolean;
  /** The server has decided who has won. */
  isResolved: boolean;
  /** True as soon as the time is up, even before the server has decided. */
  isOver: boolean;
  /** In milliseconds. 0 while it is unknown. */
  endsAt: number;
  timer: string;
  isUrgent: boolean;
  /** Null while the battle runs, and for a tie. */
  winner: PkSide | null;
}

const clockText = (ms: number): string => shortClock(Math.max(0, Math.ceil(ms / 1000)));

/** The winner according to the server. Before it has decided, the higher score counts. */
function winnerOf(battle: PkBattle, isTeam: boolean, isResolved: boolean): PkSide | null {
  const { winnerTeam, winnerRoomId, roomA, roomB, scoreA, scoreB } = battle;
  if (!isResolved) return scoreA === scoreB ? null : scoreA > scoreB ? 'A' : 'B';
  if (isTeam) return winnerTeam === 'blue' ? 'A' : winnerTeam === 'pink' ? 'B' : null;
  if (!winnerRoomId) return null;
  if (winnerRoomId === roomA?.roomId) return 'A';
  return winnerRoomId === roomB?.roomId ? 'B' : null;
}

export function viewBattle(battle: PkBattle, now: number): BattleView {
  const isTeam = battle.mode === 'team';
  const isPending = battle.status === 'pending';
  const isResolved = battle.status === 'resolved';
  const endsAt = Date.parse(battle.endsAt ?? '') || 0;
  const isOver = isResolved || (!isPending && endsAt > 0 && now >= endsAt);
  const left = isPending ? (battle.durationMs ?? ROOM_BATTLE_MS) : endsAt - now;
  return {
    isTeam,
    isPending,
    isResolved,
    isOver,
    endsAt,
    timer: isOver ? 'Final' : clockText(left),
    isUrgent: !isOver && !isPending && left <= LAST_SECONDS * 1000,
    winner: isOver ? winnerOf(battle, isTeam, isResolved) : null,
  };
}

export interface ResultLine {
  text: string;
  color: string;
}

export function resultOf(battle: PkBattle, { winner, isTeam }: BattleView, roomId: string): ResultLine {
  if (!winner) return { text: "🤝 It's a tie", color: hues.gold[500] };
  if (isTeam)
    return { text: `🏆 ${winner === 'A' ? 'Blue' : 'Pink'} team wins!`, color: SIDE_COLORS[winner].text };
  const room = winner === 'A' ? battle.roomA : battle.roomB;
  const isOwn = room?.roomId === roomId;
  return { text: `🏆 ${room?.roomName} wins!${isOwn ? " — that's us!" : ''}`, color: hues.gold[500] };
}

/** The blue side's share of the bar. Both sides always stay visible. */
export function blueShare({ scoreA, scoreB }: Pick<PkBattle, 'scoreA' | 'scoreB'>): number {
  const total = scoreA + scoreB;
  return total > 0 ? Math.min(0.98, Math.max(0.02, scoreA / total)) : 0.5;
}
