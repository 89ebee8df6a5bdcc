// Games of one player against the house: gems that fall ("gem-cascade") and chests to open ("mystery-box").
import { CHEST_PRIZES } from '@/shared/game-odds';
import { type GemCascadeSpinResult, STAKE_CHIPS } from '@/shared/gem-cascade';
import { CHEST_TIERS } from '@/shared/mystery-box';
import type { ChestOpening, ChestPrize, ChestTier } from '@/shared/wire/minigames';
import { refuse } from '../http/refusal';
import { cosmeticsForRent, giveCosmetic } from './cosmetics';
import { drawSpin } from './gem-cascade';
import type { Random } from './random';
import { pay, payStake } from './wallets';
import { type World, worldState } from './world';

/** How many answers are kept, and how many openings of each user. */
const MAX_KEPT = 50;
/** How often a chest also contains something to wear for a few days. */
const TRIAL_CHANCE = 0.1;
/** How many spins are drawn at most to find one that ../controls.ts has asked for. */
const MAX_TRIES = 100_000;

interface SoloGame {
  /** How many plays there were. Each draws new numbers. */
  number: number;
  /** The next results that ../controls.ts has set, as multiples of the stake. */
  wanted: number[];
  /** By user, newest first. */
  opened: Map<string, ChestOpening[]>;
  /** Answers by user and spin id, so that a repeated request is not paid twice. */
  answered: Map<string, GemCascadeSpinResult>;
}

const soloGames = worldState((): Record<'gem-cascade' | 'mystery-box', SoloGame> => {
  const fresh = (): SoloGame => ({ number: 0, wanted: [], opened: new Map(), answered: new Map() });
  return { 'gem-cascade': fresh(), 'mystery-box': fresh() };
});

export const isSoloGame = (game: string): game is 'gem-cascade' | 'mystery-box' =>
  game === 'gem-cascade' || game === 'mystery-box';

/**
 * Called by ../controls.ts: sets the next result as a multiple of the stake. A chest pays exactly
 * that, a spin at least that.
 */
export function setNextMultiplier(world: World, game: 'gem-cascade' | 'mystery-box', multiplier: number) {
  if (!(multiplier >= 0)) throw refuse(400, 'INVALID_TARGET', 'How many times the stake?');
  soloGames(world)[game].wanted.push(multiplier);
  return { game, multiplier };
}

export function spinGems(
  world: World,
  userId: string,
  stake: number,
  requestId: string,
): GemCascadeSpinResult {
  const game = soloGames(world)['gem-cascade'];
  const answerKey = `${userId}:${requestId}`;
  const answered = requestId && game.answered.get(answerKey);
  if (answered) return answered;
  if (!STAKE_CHIPS.some((chip) => chip === stake))
    throw refuse(400, 'INVALID_BET', 'There is no chip of this value.');
  payStake(world, userId, stake, 'gem-cascade');

  const random = world.random(`gems:${++game.number}`);
  const least = game.wanted.shift();
  let spin = drawSpin(random);
  for (let i = 0; least !== undefined && i < MAX_TRIES; i++) {
    if (least === 0 ? spin.multiplier100 === 0 : spin.multiplier100 >= least * 100) break;
    spin = drawSpin(random);
  }
  const { initialBoard, steps, multiplier100 } = spin;
  const netPayout = Math.floor((stake * multiplier100) / 100);
  if (netPayout > 0) pay(world, userId, 'goldCoins', netPayout, 'game_payout', 'gem-cascade');
  const answer = { sequence: { initialBoard, steps }, netPayout, multiplier100 };
  if (requestId) game.answered.set(answerKey, answer);
  if (game.answered.size > MAX_KEPT) game.answered.delete([...game.answered.keys()][0]!);
  return answer;
}

export function openChest(world: World, userId: string, tier: ChestTier): ChestPrize {
  const { cost } = CHEST_TIERS[tier];
  payStake(world, userId, cost, 'mystery-box');

  const game = soloGames(world)['mystery-box'];
  const random = world.random(`chest:${++game.number}`);
  let left = random.next() * CHEST_PRIZES.reduce((sum, { chance }) => sum + chance, 0);
  const drawn = CHEST_PRIZES.find(({ chance }) => {
    left -= chance;
    return left < 0;
  });
  const multiplier = game.wanted.shift() ?? drawn?.multiplier ?? 1;
  const payout = Math.round(cost * multiplier);
  const { goldCoins } = pay(world, userId, 'goldCoins', payout, 'game_payout', 'mystery-box');

  const trialItem = random.next() < TRIAL_CHANCE ? giveTrial(world, userId, random) : undefined;
  const opening = { at: world.now(), tier, multiplier, cost, payout, profit: payout - cost, trialItem };
  game.opened.set(userId, [opening, ...chestsOpenedBy(world, userId)].slice(0, MAX_KEPT));
  return { isWin: multiplier > 1, multiplier, netPayout: payout, newBalanceCoins: goldCoins, trialItem };
}

function giveTrial(world: World, userId: string, random: Random): ChestPrize['trialItem'] {
  const item = random.pick(cosmeticsForRent().filter(({ category }) => TRIALS.includes(category)));
  const durationDays = random.int(1, 3);
  giveCosmetic(world, userId, item.key, 'reward', durationDays);
  return { name: item.name, durationDays };
}

const TRIALS = ['frame', 'entrance_animation'];

/** Newest first. */
export const chestsOpenedBy = (world: World, userId: string): ChestOpening[] =>
  soloGames(world)['mystery-box'].opened.get(userId) ?? [];
