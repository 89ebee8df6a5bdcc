import { formatNumber } from '@/lib/formatters';
import { HOUSE_PERCENT, payoutRulesOf, potOf, prizesOf } from '@/shared/table-payouts';
import type { TableMatch } from '@/shared/wire/table-games';

type Staked = Pick<TableMatch, 'players' | 'maxPlayers' | 'coinBuyIn' | 'buyIn' | 'payoutMode'> & {
  gameType?: string;
};

/** The number of players who are not bots. In most games, only they pay a stake. */
const humansIn = ({ players }: Pick<TableMatch, 'players'>) => players.filter(({ isBot }) => !isBot).length;

export const entryFeeOf = ({ coinBuyIn, buyIn }: Pick<TableMatch, 'coinBuyIn' | 'buyIn'>): number =>
  coinBuyIn || buyIn || 0;

/** Stakes and prizes; null if nothing can be won. A host who is still alone gets one assumed opponent. */
function winningsOf(match: Staked): { stakes: number; prizes: number[] } | null {
  const { winner, doRobotsStake } = payoutRulesOf(match.gameType);
  const payers = doRobotsStake ? match.players.length : humansIn(match);
  const people = match.players.length === 1 ? 2 : payers;
  const stakes = entryFeeOf(match) * people;
  if (stakes === 0 || people <= 1) return null;
  const payoutMode = winner ? 'winner_takes_all' : match.payoutMode;
  return { stakes, prizes: prizesOf(potOf(stakes), people, payoutMode) };
}

/** In gold; null if nothing can be won. */
export const firstPrize = (match: Staked): number | null => winningsOf(match)?.prizes[0] ?? null;

/** Describes the pot, and how it is shared after the fee. */
export function payoutLines(match: Staked): [pot: string, split: string] | null {
  const winnings = winningsOf(match);
  if (!winnings) return null;
  const { stakes, prizes } = winnings;
  return [`Pot ${formatNumber(stakes)}`, `${splitOf(match, prizes)} • ${HOUSE_PERCENT}% fee`];
}

function splitOf(match: Staked, [first, second]: number[]): string {
  if (second) return `1st ${formatNumber(first)} + 2nd ${formatNumber(second)}`;
  if (hasWinningSide(match)) return 'Winners share it';
  // The host wants the first two to share, but that only applies with more than two players.
  const hasTooFewToShare =
    !payoutRulesOf(match.gameType).winner && match.payoutMode === 'split_1st_2nd' && match.maxPlayers > 2;
  return hasTooFewToShare ? '2 players: winner takes all' : 'Winner takes all';
}

/** Whether several players win together and share the prize. */
const hasWinningSide = ({ gameType }: Staked) => payoutRulesOf(gameType).winner === 'side';

export const prizeLabel = (match: Staked) => (hasWinningSide(match) ? 'WINNERS SHARE' : 'RANK 1 PRIZE');

export function leastPlayers(gameType: string, maxPlayers: number, minPlayers?: number): number {
  if (minPlayers) return minPlayers;
  return gameType === 'pool' ? 2 : Math.min(2, maxPlayers);
}

export function modeLine(gameType: string, { gameMode, maxPlayers }: TableMatch): string {
  const mode = gameMode || (gameType === 'pool' ? 'casual' : 'standard');
  const size = gameType === 'pool' ? '1 vs 1' : `${maxPlayers} Players`;
  return `${mode.charAt(0).toUpperCase()}${mode.slice(1)} Mode • ${size}`;
}

export function waitingLine(gameType: string, least: number, { players, maxPlayers }: TableMatch): string {
  if (gameType === 'pool') return `WAITING FOR OPPONENT (${players.length}/2 JOINED)`;
  const joined = `(${players.length}/${maxPlayers} JOINED)`;
  return least > 2 ? `NEED AT LEAST ${least} PLAYERS ${joined}` : `WAITING FOR PLAYERS ${joined}`;
}
