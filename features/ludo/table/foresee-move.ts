import { LUDO_OUT, LUDO_SAFE_SQUARES, LUDO_YARD, ludoNextPosition } from '@/shared/ludo-moves';
import type { LudoMatch } from '@/shared/wire/table-games';

const TRACK_SQUARES = 52;

/** Predicts the match after a move, before the server responds. Null if that isn't possible. */
export function foreseeMove(match: LudoMatch, userId: string, token: number): LudoMatch | null {
  const { players = [], gameMode, lastDiceValue } = match;
  const me = players.find((player) => String(player.userId) === userId);
  const from = me?.tokens[token];
  if (!me || from === undefined || !lastDiceValue) return null;
  const target = ludoNextPosition(me.color, from, lastDiceValue, gameMode, me.hasCrashedOpponent);
  if (target === null) return null;

  const canCapture = target >= 0 && target < TRACK_SQUARES && !LUDO_SAFE_SQUARES.has(target);
  const capturedPosition = gameMode === 'survive' ? LUDO_OUT : LUDO_YARD;
  let hasCaptured = false;
  const others = players.map((player) => {
    if (player === me || player.isShielded || !canCapture || !player.tokens.includes(target)) return player;
    hasCaptured = true;
    return {
      ...player,
      tokens: player.tokens.map((position) => (position === target ? capturedPosition : position)),
    };
  });
  const moved = {
    ...me,
    tokens: me.tokens.map((position, i) => (i === token ? target : position)),
    hasCrashedOpponent: me.hasCrashedOpponent || hasCaptured,
  };
  return {
    ...match,
    canMove: false,
    eligibleTokenIndices: [],
    players: others.map((player) => (player === me ? moved : player)),
  };
}
