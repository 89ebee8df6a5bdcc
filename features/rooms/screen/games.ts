// Tables that a room can open, by the name of their game.
import { takeSeatWish } from '@/features/room-session/open-room';
import { type MatchSelection, roomModalSetters, type SheetKey } from '@/features/rooms/room-modals.store';
import type { GameChoice } from '../modals/room-modals-props';

const TABLES: Record<string, { sheet: SheetKey; match: MatchSelection }> = {
  viru: { sheet: 'viruModalVisible', match: 'selectedViruMatchId' },
  carrom: { sheet: 'carromModalVisible', match: 'selectedCarromMatchId' },
  pool: { sheet: 'poolModalVisible', match: 'selectedPoolMatchId' },
  ludo: { sheet: 'ludoModalVisible', match: 'selectedLudoMatchId' },
  'teen-patti': { sheet: 'teenPattiModalVisible', match: 'selectedTeenPattiMatchId' },
  'who-is-the-spy': { sheet: 'spyModalVisible', match: 'selectedSpyMatchId' },
  draw: { sheet: 'drawModalVisible', match: 'selectedDrawMatchId' },
};

const setterOf = <Field extends string>(field: Field) =>
  `set${field[0]?.toUpperCase()}${field.slice(1)}` as `set${Capitalize<Field>}`;

/** The match is chosen first: the table reads it when it opens. */
function openTable(game: string, matchId: string | null | undefined): void {
  if (!Object.hasOwn(TABLES, game)) return;
  const { sheet, match } = TABLES[game]!;
  if (matchId !== undefined) roomModalSetters[setterOf(match)](matchId);
  roomModalSetters[setterOf(sheet)](true);
}

/** For the carousel and for accepted invitations. */
export const openGame = ({ gameType = '', matchId }: GameChoice): void =>
  openTable(gameType, matchId || null);

/** For who comes to the room to play. */
export function openGameOnArrival(game: string | undefined, matchId: string | undefined): void {
  if (matchId && takeSeatWish(matchId)) roomModalSetters.setJoinedOnArrivalId(matchId);
  if (game === 'trivia') roomModalSetters.setTriviaModalVisible(true);
  else if (game) openTable(game, matchId || (game === 'draw' ? null : undefined));
}
