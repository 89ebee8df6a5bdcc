/*
 * Answers who sits at the table, and under which name and colour. All ids become strings first, so
 * that lookups match whether the server sends numbers or text.
 */
import { isRobot } from '@/features/table-games/use-player-frames';
import type { TableMatch, TablePlayer } from '@/shared/wire/table-games';

/** In the order of the seats. */
const COLORS = ['#ef4444', '#22c55e', '#3b82f6', '#eab308'];

export interface People {
  myUserId: string;
  /** In the order of their seats. */
  ids: string[];
  frames?: Record<string, string | null | undefined>;
  playerOf(userId: string): TablePlayer | undefined;
  nameOf(userId: string): string;
  colorOf(userId: string): string;
  /** Nobody but robots plays against the user. */
  isPractice: boolean;
}

export function peopleOf(
  match: TableMatch | null,
  players: readonly TablePlayer[],
  myUserId: string,
  frames?: People['frames'],
): People {
  // The match's own list sets the seats; `players` stands in until there is a match.
  const ids = (match?.players ?? players).map(({ userId }) => String(userId));
  const playerOf = (id: string) => players.find(({ userId }) => String(userId) === id);
  return {
    myUserId,
    ids,
    frames,
    playerOf,
    nameOf(id) {
      const player = playerOf(id);
      return player?.displayName || player?.username || 'Player';
    },
    // An id without a seat gives -1, which becomes 0 and so the first colour; a fifth seat starts
    // over with it.
    colorOf: (id) => COLORS[Math.max(0, ids.indexOf(id)) % COLORS.length]!,
    isPractice: ids.filter((id) => !isRobot(id)).length <= 1,
  };
}
