import type { TableMatch, TablePlayer, TableResult } from '@/shared/wire/table-games';
import { isRobot } from '../players/use-player-frames';

/** The players of a match, as its screens show them. */
export interface People {
  myUserId: string;
  /** In the order of the seats. */
  ids: string[];
  frames?: Record<string, string | null | undefined>;
  playerOf(userId: string): TablePlayer | undefined;
  nameOf(userId: string): string;
  colorOf(userId: string): string;
  /** All opponents are bots. */
  isPractice: boolean;
  /** The match has no stake. */
  isFree: boolean;
}

interface PeopleInput {
  match: TableMatch | null;
  players: readonly TablePlayer[];
  /** If the match ended while the application was closed, its ranks are the only record of the players. */
  result?: TableResult | null;
  myUserId: string;
  frames?: People['frames'];
  /** In the order of the seats. */
  colors: readonly string[];
}

export function peopleOf({ match, players, result, myUserId, frames, colors }: PeopleInput): People {
  const ranked = (result?.ranks ?? []).map(({ rewardCoins, ...rank }) => ({
    ...rank,
    payoutCoins: rewardCoins,
  }));
  const known: readonly TablePlayer[] = match ? players : ranked;
  const ids = (match?.players ?? known).map(({ userId }) => String(userId));
  const playerOf = (id: string) => known.find(({ userId }) => String(userId) === id);
  return {
    myUserId,
    ids,
    frames,
    playerOf,
    nameOf(id) {
      const player = playerOf(id);
      return player?.displayName || player?.username || 'Player';
    },
    colorOf: (id) => colors[Math.max(0, ids.indexOf(id)) % colors.length]!,
    isPractice: ids.filter((id) => !isRobot(id)).length <= 1,
    isFree: match?.buyIn === 0,
  };
}
