// The odds of all games. Rounds and matches have files of their own.
import { CHEST_PRIZES, type Prize, ROUND_PRIZES } from '@/shared/game-odds';
import { HOUSE_PERCENT } from '@/shared/table-payouts';
import type { GameOdds } from '@/shared/wire/minigames';
import { refuse } from '../http/refusal';
import { get } from '../http/route';
import { ROOM_BATTLE_MS } from '../world/room-pk';

/** The most that one player can win in a round. */
const MAX_PAYOUT_PER_ROUND = 450_000_000;

/** Players win from each other, so only the share of the stakes that is paid out again ("rtp") is fixed. */
const tableGame: GameOdds = { rtp: 1 - HOUSE_PERCENT / 100 };

const rewardTable = (prizes: Prize[]) =>
  prizes.map(({ name, multiplier, chance }) => ({ name, multiplier, percentage: `${chance}%` }));

const roundGame = (prizes: Prize[], rtp: number): GameOdds => ({
  targets: prizes.map(({ id, multiplier }, index) => ({ id, index, multiplier, netMultiplier: multiplier })),
  maxPayoutPerRound: MAX_PAYOUT_PER_ROUND,
  rewardTable: rewardTable(prizes),
  rtp,
});

/** By every name that clients use for a game. */
const odds = new Map<string, GameOdds>([
  ['greedy', roundGame(ROUND_PRIZES.greedy, 0.985)],
  ['hot-greedy', roundGame(ROUND_PRIZES['hot-greedy'], 0.985)],
  ['animal-rush', roundGame(ROUND_PRIZES['animal-rush'], 0.985)],
  ['fruit-slot', roundGame(ROUND_PRIZES['fruit-slot'], 0.985)],
  ['spin77', roundGame(ROUND_PRIZES.spin77, 0.988)],
  ['mystery_box', { rewardTable: rewardTable(CHEST_PRIZES), rtp: 0.95 }],
  ['pk', { pk: { durationSec: ROOM_BATTLE_MS / 1000 } }],
  ...[
    'ludo',
    'carrom',
    'viru',
    'pool',
    'trivia',
    'teen-patti',
    'who-is-the-spy',
    'draw',
    'guess-my-drawing',
  ].map((game): [string, GameOdds] => [game, tableGame]),
]);

function oddsOf(game: string): GameOdds {
  const found = odds.get(game);
  if (!found) throw refuse(404, 'GAME_NOT_FOUND', 'There is no such game.');
  return found;
}

export const routes = [
  get('/games/:game/odds', ({ params }) => oddsOf(params.game)),
  // Needed because another route would read "odds" as the id of a match.
  get('/games/ludo/odds', () => oddsOf('ludo')),
];
