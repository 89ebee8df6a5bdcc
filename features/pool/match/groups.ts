import type { People } from '@/features/table-games/shot-match';
import type { PoolBall, PoolGroup, PoolState } from '@/shared/wire/table-games';

export const groupWord = (group: PoolGroup): string => (group === 'solids' ? 'Solids' : 'Stripes');

/** The text below a player's name. */
export function groupLine(state: PoolState, userId: string): string {
  const group = state.players.find((player) => String(player.userId) === userId)?.group;
  if (!group) return state.phase === 'break' ? 'Break' : 'Table open';
  const type = group === 'solids' ? 'solid' : 'stripe';
  const left = state.balls.filter(
    (ball) => ball.id !== 'cue' && ball.type === type && !ball.isPocketed,
  ).length;
  return `${groupWord(group)} · ${left} left`;
}

/** The balls in the pipes beside the table, including those pocketed by the running shot. */
export function pocketedBalls(balls: readonly PoolBall[], fallen: readonly string[]) {
  const down = balls.filter(
    ({ id, type, isPocketed }) => id !== 'cue' && type !== 'eight' && (isPocketed || fallen.includes(id)),
  );
  const numsOf = (isStriped: boolean) =>
    down.filter(({ type }) => (type === 'stripe') === isStriped).map(({ num }) => num);
  return { solids: numsOf(false), stripes: numsOf(true) };
}

/** The name and colour of the player whose balls a pipe collects. */
export function ownerOf(state: PoolState, group: PoolGroup, people: People) {
  const owner = state.players.find((player) => player.group === group);
  if (!owner) return {};
  const id = String(owner.userId);
  const name = people.nameOf(id).split(' ')[0]!.slice(0, 7).toUpperCase();
  return { owner: id === people.myUserId ? 'YOU' : name, accent: people.colorOf(id) };
}
