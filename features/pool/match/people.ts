/*
 * Gathers the names, colours and robots of a match, and words the pool groups for display.
 * `peopleOf` builds lookups that `ownerOf` then uses to label a pipe. User ids are compared as
 * strings throughout.
 */
import type {
  PoolBall,
  PoolGroup,
  PoolState,
  TableMatch,
  TablePlayer,
  TableResult,
} from '@/shared/wire/table-games';

const ACCENTS = ['#a78bfa', '#38bdf8'];

export interface People {
  /**
   * The order decides the accent colours.
   */
  ids: string[];
  playerOf(userId: string): TablePlayer | undefined;
  nameOf(userId: string): string;
  accentOf(userId: string): string;
  /** Nobody but robots plays against the user. */
  isPractice: boolean;
}

export const isRobot = (userId: string): boolean => userId.startsWith('bot_');

/** Of a match that ended while nobody looked only its ranks are left. */
export function peopleOf(
  match: TableMatch | null,
  told: readonly TablePlayer[],
  result: TableResult | null = null,
): People {
  // Renames the reward so that ranks can stand in for players.
  const ranked = (result?.ranks ?? []).map(({ rewardCoins, ...rank }) => ({
    ...rank,
    payoutCoins: rewardCoins,
  }));
  const players: readonly TablePlayer[] = match ? told : ranked;
  // Ids come from the match if there is one, so an id may lack an entry in `told`. It is then
  // named "Player".
  const ids = (match?.players ?? players).map(({ userId }) => String(userId));
  const playerOf = (id: string) => players.find(({ userId }) => String(userId) === id);
  return {
    ids,
    playerOf,
    nameOf(id) {
      // An empty display name also falls through to the username.
      const player = playerOf(id);
      return player?.displayName || player?.username || 'Player';
    },
    // An unknown id has index -1, which is raised to 0 and gets the first colour. A third player
    // would wrap round to it as well.
    accentOf: (id) => ACCENTS[Math.max(0, ids.indexOf(id)) % ACCENTS.length]!,
    isPractice: ids.filter((id) => !isRobot(id)).length <= 1,
  };
}

export const groupWord = (group: PoolGroup): string => (group === 'solids' ? 'Solids' : 'Stripes');

/** What stands under a player's name. */
export function groupLine(state: PoolState, userId: string): string {
  const group = state.players.find((player) => String(player.userId) === userId)?.group;
  if (!group) return state.phase === 'break' ? 'Break' : 'Table open';
  const type = group === 'solids' ? 'solid' : 'stripe';
  const left = state.balls.filter((ball) => ball.type === type && !ball.isPocketed).length;
  return `${groupWord(group)} · ${left} left`;
}

/** The balls beside the table, with those that fell in the shot that still runs. */
export function pocketedBalls(balls: readonly PoolBall[], fallen: readonly string[]) {
  const down = balls.filter(
    ({ id, type, isPocketed }) => id !== 'cue' && type !== 'eight' && (isPocketed || fallen.includes(id)),
  );
  // Cue and eight are gone already, so whatever isn't striped is solid.
  const numsOf = (isStriped: boolean) =>
    down.filter(({ type }) => (type === 'stripe') === isStriped).map(({ num }) => num);
  return { solids: numsOf(false), stripes: numsOf(true) };
}

/** Over a pipe: whose balls it collects. */
export function ownerOf(state: PoolState, group: PoolGroup, people: People, myUserId: string | null) {
  const owner = state.players.find((player) => player.group === group);
  // Until the groups are assigned, the pipe has no owner.
  if (!owner) return {};
  const id = String(owner.userId);
  // First word, at most seven letters: "Maximilian B" becomes "MAXIMIL".
  const name = people.nameOf(id).split(' ')[0]!.slice(0, 7).toUpperCase();
  return { owner: id === myUserId ? 'YOU' : name, accent: people.accentOf(id) };
}
