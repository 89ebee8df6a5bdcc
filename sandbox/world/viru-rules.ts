// The rules of Viru, as pure functions: a game and a move give the next state. Each card must have the colour or the
// value of the one before, unless it is a wild card. Whoever has no cards left wins.
import { isViruCardPlayable } from '@/shared/viru/playable';
import type { ViruCard, ViruColor, ViruState } from '@/shared/wire/party-games';
import { refuse } from '../http/refusal';
import { seededRandom } from './random';

export const VIRU_TURN_MS = 14_000;
const HAND_SIZE = 7;
const VIRU_COLORS: ViruColor[] = ['red', 'blue', 'green', 'yellow'];
const ACTIONS = ['skip', 'reverse', 'draw2'];
const DIGITS = ['1', '2', '3', '4', '5', '6', '7', '8', '9'];
const DRAWS: Record<string, number> = { draw2: 2, wild_draw4: 4 };

export interface ViruGame {
  /** The cards are shuffled with this seed. Clients must not learn it. */
  seed: string;
  seq: number;
  mode: 'classic' | 'stacking';
  /** Players who are still in the game, in the order of their seats. */
  order: string[];
  hands: Record<string, ViruCard[]>;
  /** The next card to draw is the last one. */
  deck: ViruCard[];
  /** The top card is the last one. */
  pile: ViruCard[];
  color: ViruColor;
  turn: string;
  direction: 1 | -1;
  /** How many cards the player whose turn it is must draw because of +2 and +4 cards. */
  penalty: number;
  turnExpiresAt: number;
  winner: string | null;
}

export type ViruMove =
  { type: 'play'; cardId: string; color?: ViruColor } | { type: 'draw' } | { type: 'quit' };

function newDeck(): ViruCard[] {
  const faces: [ViruCard['color'], string][] = VIRU_COLORS.flatMap((color) =>
    ['0', ...[...DIGITS, ...ACTIONS].flatMap((value) => [value, value])].map((value): [ViruColor, string] => [
      color,
      value,
    ]),
  );
  for (let copy = 0; copy < 4; copy++) faces.push(['wild', 'wild'], ['wild', 'wild_draw4']);
  return faces.map(([color, value]) => ({ id: '', color, value }));
}

export function dealViru(players: string[], mode: ViruGame['mode'], seed: string, now: number): ViruGame {
  // Ids are assigned after shuffling, so that they don't reveal the cards.
  const deck = seededRandom(seed)
    .shuffled(newDeck())
    .map((card, index) => ({ ...card, id: `c${index}` }));
  const hands = Object.fromEntries(players.map((userId) => [userId, deck.splice(-HAND_SIZE)]));
  const first = deck.findLastIndex(({ value }) => DIGITS.includes(value));
  const [top] = deck.splice(first, 1) as [ViruCard];
  return {
    seed,
    seq: 1,
    mode,
    order: players,
    hands,
    deck,
    pile: [top],
    color: top.color as ViruColor,
    turn: players[0]!,
    direction: 1,
    penalty: 0,
    turnExpiresAt: now + VIRU_TURN_MS,
    winner: null,
  };
}

const topOf = ({ pile }: ViruGame): ViruCard => pile.at(-1)!;

const pileOf = (game: ViruGame) => ({
  topCard: topOf(game),
  currentColor: game.color,
  ...(game.penalty > 0 && {
    stackingPenalty: game.penalty,
    stackingCardType: topOf(game).value as ViruState['stackingCardType'],
  }),
});

/** The player `steps` seats further in the direction of the game. */
function playerAfter({ order, direction }: ViruGame, userId: string, steps = 1): string {
  const place = order.indexOf(userId) + direction * steps;
  return order[((place % order.length) + order.length) % order.length]!;
}

/** Gives cards to a player. If the deck is too small, the played cards are shuffled and put under it. */
function give(game: ViruGame, userId: string, count: number): ViruGame {
  let { deck, pile } = game;
  if (deck.length < count) {
    const laid = seededRandom(`${game.seed}:${game.seq}`).shuffled(pile.slice(0, -1));
    deck = [...laid, ...deck];
    pile = pile.slice(-1);
  }
  const taken = deck.slice(Math.max(0, deck.length - count)).reverse();
  const hands = { ...game.hands, [userId]: [...(game.hands[userId] ?? []), ...taken] };
  return { ...game, hands, pile, deck: deck.slice(0, deck.length - taken.length) };
}

function play(game: ViruGame, userId: string, cardId: string, chosen?: ViruColor): ViruGame {
  const hand = game.hands[userId] ?? [];
  const card = hand.find(({ id }) => id === cardId);
  if (!card) throw refuse(409, 'INVALID_MOVE', 'You do not hold this card.');
  if (!isViruCardPlayable(card, pileOf(game)))
    throw refuse(409, 'INVALID_MOVE', 'This card does not fit right now.');
  const color = card.color === 'wild' ? chosen : card.color;
  if (!color || !VIRU_COLORS.includes(color)) throw refuse(400, 'INVALID_INPUT', 'Choose a colour.');

  const left = hand.filter((held) => held !== card);
  let next: ViruGame = {
    ...game,
    hands: { ...game.hands, [userId]: left },
    pile: [...game.pile, card],
    color,
  };
  if (left.length === 0) return { ...next, penalty: 0, winner: userId };
  if (card.value === 'reverse') next = { ...next, direction: next.direction === 1 ? -1 : 1 };
  const owed = DRAWS[card.value] ?? 0;
  if (owed > 0 && game.mode === 'stacking')
    return { ...next, penalty: game.penalty + owed, turn: playerAfter(next, userId) };
  if (owed > 0) next = give(next, playerAfter(next, userId), owed);
  // With two players, a reverse card works like a skip.
  const isSkipping =
    owed > 0 || card.value === 'skip' || (card.value === 'reverse' && game.order.length === 2);
  return { ...next, turn: playerAfter(next, userId, isSkipping ? 2 : 1) };
}

function quit(game: ViruGame, userId: string): ViruGame {
  const order = game.order.filter((id) => id !== userId);
  if (order.length === game.order.length) return game;
  const isOnTurn = game.turn === userId;
  return {
    ...game,
    order,
    hands: { ...game.hands, [userId]: [] },
    deck: [...(game.hands[userId] ?? []), ...game.deck],
    turn: isOnTurn ? playerAfter(game, userId) : game.turn,
    penalty: isOnTurn ? 0 : game.penalty,
    winner: order.length === 1 ? order[0]! : null,
  };
}

export function stepViru(game: ViruGame, userId: string, move: ViruMove, now: number): ViruGame {
  if (game.winner) throw refuse(409, 'INVALID_STATE', 'This game is over.');
  if (move.type !== 'quit' && game.turn !== userId)
    throw refuse(409, 'NOT_YOUR_TURN', 'It is not your turn.');
  const next =
    move.type === 'play'
      ? play(game, userId, move.cardId, move.color)
      : move.type === 'quit'
        ? quit(game, userId)
        : { ...give(game, userId, game.penalty || 1), penalty: 0, turn: playerAfter(game, userId) };
  const isSameTurn = move.type === 'quit' && next.turn === game.turn;
  return {
    ...next,
    seq: game.seq + 1,
    turnExpiresAt: isSameTurn ? game.turnExpiresAt : now + VIRU_TURN_MS,
  };
}

/** The game as one player may see it. Watchers see no hand. */
export function viruViewFor(game: ViruGame, userId: string | null): ViruState {
  const { seq, hands, order, turn, direction, mode, turnExpiresAt } = game;
  return {
    seq,
    ...pileOf(game),
    currentTurnUserId: turn,
    direction,
    cardCounts: Object.fromEntries(order.map((id) => [id, hands[id]!.length])),
    ...(userId !== null && { myHand: hands[userId] ?? [] }),
    mode,
    turnExpiresAt,
  };
}

/** A simple strategy: plays the colour that the hand has most of, and wild cards last. */
export function robotViruMove(game: ViruGame): ViruMove {
  const hand = game.hands[game.turn] ?? [];
  const countOf = (color: string) => hand.filter((card) => card.color === color).length;
  const rank = ({ color }: ViruCard) => (color === 'wild' ? -1 : countOf(color));
  const [card] = hand
    .filter((candidate) => isViruCardPlayable(candidate, pileOf(game)))
    .sort((a, b) => rank(b) - rank(a));
  if (!card) return { type: 'draw' };
  const color = [...VIRU_COLORS].sort((a, b) => countOf(b) - countOf(a))[0];
  return { type: 'play', cardId: card.id, ...(card.color === 'wild' && { color }) };
}

/** The winner first, then by fewest cards, then players who gave up. */
export function viruRanking({ winner, order, hands }: ViruGame, players: string[]): string[] {
  const cards = (id: string) => (id === winner ? -1 : order.includes(id) ? hands[id]!.length : 1_000);
  return [...players].sort((a, b) => cards(a) - cards(b));
}
