interface TablePlayer {
  userId?: string;
  displayName?: string;
  avatarUrl?: string | null;
  avatarFrame?: string | null;
}

/** An invitation to a table game, as a chat line carries it. */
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

/** Counts a table's seats and those that are taken. The host always takes one. */
export function tableSeats({ maxPlayers, playerCount, players }: TableCard) {
  const seats = Math.max(1, maxPlayers || 2);
  const taken = Math.min(seats, playerCount || players?.length || 1);
  return { seats, taken, isFull: taken >= seats };
}
