// The players at the table, and their positions.
import type { PlayingCard, TeenPattiPlayer, TeenPattiState } from '@/shared/wire/party-games';
import type { TableMatch, TablePlayer } from '@/shared/wire/table-games';

export interface TeenPattiSeat {
  userId: string;
  displayName: string;
  avatarUrl?: string | null;
  avatarFrame?: string | null;
  seen: boolean;
  folded: boolean;
  totalBet: number;
  isBot: boolean;
  cards?: PlayingCard[];
}

/** Bets and cards come from `state`, names and pictures from `players` if they have them. */
export function seatsOf(
  state: TeenPattiState | null,
  match: TableMatch | null,
  players: readonly TablePlayer[],
): TeenPattiSeat[] {
  const entries: readonly TeenPattiPlayer[] = state?.players ?? match?.players ?? [];
  return entries.map((entry) => {
    const userId = String(entry.userId);
    const person = players.find((player) => String(player.userId) === userId);
    return {
      userId,
      displayName: person?.displayName || entry.displayName || 'Player',
      avatarUrl: person?.avatarUrl ?? entry.avatarUrl,
      avatarFrame: person?.avatarFrame ?? entry.avatarFrame,
      seen: !!entry.seen,
      folded: !!entry.folded,
      totalBet: entry.totalBet ?? match?.buyIn ?? 0,
      isBot: !!entry.isBot,
      cards: entry.cards,
    };
  });
}

/** Puts the viewer's seat first. Spectators see the server's order. */
export function seatOrder<Seat extends { userId: string }>(seats: readonly Seat[], userId: string): Seat[] {
  const own = Math.max(
    0,
    seats.findIndex((seat) => seat.userId === userId),
  );
  return [...seats.slice(own), ...seats.slice(0, own)];
}

export const TABLE_HEIGHT = 440;

const PLACES = {
  bottomCenter: { bottom: 12 },
  topCenter: { top: 14 },
  middleLeft: { left: 14, top: '38%' },
  middleRight: { right: 14, top: '38%' },
  bottomLeft: { left: 20, bottom: 38 },
  bottomRight: { right: 20, bottom: 38 },
  topLeft: { left: 22, top: 32 },
  topRight: { right: 22, top: 32 },
} as const;
type PlaceName = keyof typeof PLACES;

/** Maximum number of players, and where their seats are, clockwise from the viewer. */
const BY_SIZE: [number, PlaceName[]][] = [
  [2, ['bottomCenter', 'topCenter']],
  [4, ['bottomCenter', 'middleLeft', 'topCenter', 'middleRight']],
  [99, ['bottomCenter', 'bottomLeft', 'topLeft', 'topCenter', 'topRight', 'bottomRight']],
];

/** Where the seat with this index is drawn. Seats are counted clockwise from the viewer. */
export function placeOf(index: number, players: number): (typeof PLACES)[PlaceName] {
  const [, names] = BY_SIZE.find(([most]) => players <= most)!;
  return PLACES[names[index] ?? 'bottomCenter'];
}

/** Approximate distance from the pot to a seat. */
export function offsetOfSeat(index: number, players: number, width: number): { x: number; y: number } {
  const place: { left?: number; right?: number; top?: number | string; bottom?: number } = placeOf(
    index,
    players,
  );
  const toSide = width / 2 - 62;
  const x = place.left !== undefined ? -toSide : place.right !== undefined ? toSide : 0;
  const y =
    place.bottom !== undefined ? 150 - place.bottom : typeof place.top === 'number' ? place.top - 150 : 10;
  return { x, y };
}
