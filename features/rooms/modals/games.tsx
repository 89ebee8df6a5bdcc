// Every game that opens over a room, by the name that matches and links use. To add a game, add an entry
// here, and a tile in room-activities/hub/hub-tiles.ts if it should appear in the room's hub.
import type { ComponentType } from 'react';
import { luckyGames } from '@/features/games-hub/lazy-modals';
import { takeSeatWish } from '@/features/room-session/open-room';
import type { UserIdentity } from '@/shared/wire/identity';
import { onDemand } from '@/ui/on-demand';
import { openRoomSheet, useRoomModalsStore } from '../room-modals.store';
import { sheet, type WiredSheet } from './sheet';

interface TableGameProps {
  visible: boolean;
  roomId: string;
  roomMembers: UserIdentity[];
  walletCoins?: number;
  /** Null if the user is to choose or open a table. */
  initialMatchId: string | null;
  autoJoin: boolean;
  onClose: () => void;
}

/** A game that is played with others at a table. */
const table = (Game: ComponentType<TableGameProps>): WiredSheet =>
  sheet(
    Game,
    ({ roomId, members, wallet, opened }, onClose) => ({
      roomId,
      roomMembers: members,
      walletCoins: wallet.goldCoins,
      initialMatchId: opened.matchId,
      autoJoin: opened.isJoining,
      onClose,
    }),
    ({ opened }) => String(opened.calls),
  );

/** A game of chance, played for gold. The games tab has other names for them. */
const lucky = (name: keyof typeof luckyGames): WiredSheet =>
  sheet(luckyGames[name], ({ wallet }, onClose) => ({ walletCoins: wallet.goldCoins, onClose }));

/** The games that links may open. Blind dates and games for gold are missing: users may tap a link by accident. */
const linkedGames: Record<string, WiredSheet> = {
  ludo: table(onDemand(() => import('@/features/ludo/ludo-game-modal').then((code) => code.LudoGameModal))),
  viru: table(onDemand(() => import('@/features/viru/viru-game-modal').then((code) => code.ViruGameModal))),
  carrom: table(
    onDemand(() => import('@/features/carrom/carrom-game-modal').then((code) => code.CarromGameModal)),
  ),
  pool: table(onDemand(() => import('@/features/pool/pool-game-modal').then((code) => code.PoolGameModal))),
  'teen-patti': table(
    onDemand(() =>
      import('@/features/teen-patti/teen-patti-game-modal').then((code) => code.TeenPattiGameModal),
    ),
  ),
  'who-is-the-spy': table(
    onDemand(() => import('@/features/spy/spy-game-modal').then((code) => code.SpyGameModal)),
  ),
  draw: table(
    onDemand(() => import('@/features/drawing/drawing-room-entry').then((code) => code.DrawingRoomEntry)),
  ),
  trivia: sheet(
    onDemand(() => import('@/features/room-trivia/trivia-game-modal').then((code) => code.TriviaGameModal)),
    ({ roomId, isModerator }, onClose) => ({ roomId, isOwnerOrAdmin: isModerator, onClose }),
  ),
};

const gamesOfChance: Record<string, WiredSheet> = {
  greedy: lucky('greedy'),
  'hot-greedy': lucky('hotgreedy'),
  'fruit-slot': lucky('luckyfruit'),
  'lucky-wheel': lucky('spin77'),
  'mystery-box': lucky('mysterybox'),
  'gem-cascade': lucky('gemcascade'),
  'crash-rocket': lucky('crashrocket'),
};

export const isGameOfChance = (game: string | null): boolean =>
  game !== null && Object.hasOwn(gamesOfChance, game);

export const roomGames: Record<string, WiredSheet> = {
  ...linkedGames,
  ...gamesOfChance,
  'blind-date': sheet(
    onDemand(() => import('@/features/blind-date/blind-date-sheet').then((code) => code.BlindDateSheet)),
    (_, onClose) => ({ onClose }),
  ),
};

interface GameChoice {
  gameType?: string;
  matchId?: string | null;
}

/** Opens a game from the hub, the carousel, a chat card or an invitation. */
export function openGame({ gameType = '', matchId }: GameChoice, isJoining = false): void {
  if (!Object.hasOwn(roomGames, gameType)) return;
  openRoomSheet('game', { game: gameType, matchId: matchId || null, isJoining });
}

/** Opens the table of an invitation. Its game may still be open, although the user has left the table. */
export function openInvitedTable(invite: GameChoice): void {
  const { game, matchId } = useRoomModalsStore.getState();
  if (game === invite.gameType && matchId === invite.matchId)
    useRoomModalsStore.setState(({ calls }) => ({ calls: calls + 1 }));
  else openGame(invite);
}

/** Opens the game for which the user has come to the room, for example by a link. */
export function openGameOnArrival(gameType = '', matchId?: string): void {
  if (Object.hasOwn(linkedGames, gameType)) openGame({ gameType, matchId }, takeSeatWish(matchId));
}
