interface TablePlayer {
  userId?: string;
  displayName?: string;
  avatarUrl?: string | null;
  avatarFrame?: string | null;
}

/** The invitation to a table game, as a line of the room's chat carries it. */
export interface TableCard {
  gameType?: string;
  matchId?: string;
  hostName?: string;
  hostAvatarUrl?: string | null;
  buyIn?: number;
  coinBuyIn?: number;
  maxPlayers?: number;
  playerCount?: number;
  players?: TablePlayer[];
  gameMode?: string;
  isOver?: boolean;
}

/** How many seats a table has and how many are taken; the host sits in any case. */
export function tableSeats({ maxPlayers, playerCount, players }: TableCard) {
  const seats = Math.max(1, maxPlayers || 2);
  const taken = Math.min(seats, playerCount || players?.length || 1);
  return { seats, taken, isFull: taken >= seats };
}
