/*
 * Checks the pure functions that turn a battle into a clock, a result line and a share of the bar.
 * The current time is passed in as an argument, so no fake timers are needed. The tables list only
 * what differs from a default battle.
 */
import type { PkBattle } from '@/shared/wire/room-activity';
import { blueShare, resultOf, viewBattle } from './pk-view';

/**
 * The default battle ends at exactly this moment, so viewing it at `NOW` already counts as over.
 */
const NOW = Date.parse('2026-01-01T12:00:00Z');
const battle = (more: Partial<PkBattle> = {}): PkBattle => ({
  battleId: '1',
  status: 'active',
  roomA: { roomId: 'a', roomName: 'Adda' },
  roomB: { roomId: 'b', roomName: 'Baithak' },
  scoreA: 5,
  scoreB: 9,
  diamondsA: 0,
  diamondsB: 0,
  endsAt: new Date(NOW).toISOString(),
  ...more,
});

// The battle is viewed `leftMs` before its end. Seconds are rounded up: 64,001 ms become 65
// seconds, or 1:05. A waiting battle shows its full duration and is never urgent.
test.each<[Partial<PkBattle>, leftMs: number, timer: string, isUrgent: boolean]>([
  [{ status: 'pending', endsAt: null }, 0, '5:00', false],
  [{ status: 'pending', endsAt: null, durationMs: 600_000 }, 0, '10:00', false],
  [{}, 1_800_000, '30:00', false],
  [{}, 64_001, '1:05', false],
  [{}, 10_000, '0:10', true],
  [{}, 0, 'Final', false],
  [{ status: 'resolved', endsAt: null }, 0, 'Final', false],
])('the clock of %o with %i ms left', (more, leftMs, timer, isUrgent) =>
  expect(viewBattle(battle(more), NOW - leftMs)).toMatchObject({
    timer,
    isUrgent,
    isOver: timer === 'Final',
  }),
);

// Seen from room `b`, which leads by 9 to 5 unless a row says otherwise.
test.each<[Partial<PkBattle>, text: string]>([
  [{}, "🏆 Baithak wins! — that's us!"],
  [{ scoreA: 9 }, "🤝 It's a tie"],
  // The server decides, even against the scores here: it has counted a gift that this phone doesn't know of.
  [{ status: 'resolved', winnerRoomId: 'a' }, '🏆 Adda wins!'],
  [{ status: 'resolved' }, "🤝 It's a tie"],
  [{ mode: 'team' }, '🏆 Pink team wins!'],
  [{ mode: 'team', status: 'resolved', winnerTeam: 'blue' }, '🏆 Blue team wins!'],
  [{ mode: 'team', status: 'resolved', winnerTeam: null }, "🤝 It's a tie"],
])('the result of %o', (more, text) => {
  const ended = battle(more);
  expect(resultOf(ended, viewBattle(ended, NOW), 'b').text).toBe(text);
});

test('keeps both sides of the score bar visible', () => {
  const share = (scoreA: number, scoreB: number) => blueShare({ scoreA, scoreB });
  // A lead of 1:0 would fill the bar completely and is held at 0.98. Without points the share is
  // 0.5, which avoids dividing by zero.
  expect([share(0, 0), share(1, 0), share(0, 1), share(3, 1)]).toEqual([0.5, 0.98, 0.02, 0.75]);
});
