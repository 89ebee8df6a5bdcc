// The rules of Teen Patti, as pure functions: a game and a move give the next state. Its players call the first
// stake "boot", a bet "chaal" and folding "pack". A "show" compares the last two hands and ends the game. In a
// "sideshow", two players compare theirs in secret, and the weaker one folds.
import { teenPattiHand } from '@/shared/teen-patti/hands';
import type { PlayingCard, TeenPattiMove, TeenPattiState } from '@/shared/wire/party-games';
import type { TablePlayer } from '@/shared/wire/table-games';
import { refuse } from '../http/refusal';
import { seededRandom } from './random';

const TEEN_PATTI_TURN_MS = 15_000;
/** After this many rounds all hands are compared, so that no game goes on forever. */
const MAX_ROUNDS = 12;
const SUITS = ['S', 'H', 'C', 'D'] as const;

export interface TeenPattiGame {
  /** The cards are shuffled with this seed. Clients must not learn it. */
  seed: string;
  /** In this variant, the lowest hand wins. */
  isMuflis: boolean;
  /** In the order of their seats, the dealer first. */
  players: string[];
  hands: Record<string, PlayingCard[]>;
  seen: string[];
  /** In the order in which they folded. */
  folded: string[];
  bets: Record<string, number>;
  /** The smallest bet of a player who has not seen their cards. */
  stake: number;
  turn: string;
  round: number;
  history: TeenPattiMove[];
  sideshow: { from: string; to: string } | null;
  /** Only one sideshow is allowed in a turn. */
  hasAsked: boolean;
  turnExpiresAt: number;
  /**
   * By player: until when the match waits for somebody who was removed from the room. It waits for each player only
   * once. Otherwise a friend could remove them again and again to delay the others.
   */
  awaited: Record<string, number>;
  winners: string[] | null;
  /** True if hands were compared at the end. Then everybody sees them. */
  isShown: boolean;
}

export type TeenPattiAction =
  | { type: 'see' | 'pack' | 'show' | 'sideshow' }
  | { type: 'chaal'; multiplier: number }
  | { type: 'resolve'; accept: boolean };

export function dealTeenPatti(
  players: string[],
  boot: number,
  isMuflis: boolean,
  seed: string,
  now: number,
): TeenPattiGame {
  const deck = seededRandom(seed).shuffled(
    SUITS.flatMap((suit) => Array.from({ length: 13 }, (_, index) => ({ rank: index + 2, suit }))),
  );
  return {
    seed,
    isMuflis,
    players,
    hands: Object.fromEntries(players.map((userId) => [userId, deck.splice(0, 3)])),
    seen: [],
    folded: [],
    bets: Object.fromEntries(players.map((userId) => [userId, boot])),
    stake: boot,
    turn: players[1]!,
    round: 1,
    history: players.map((userId) => ({ userId, action: 'boot', amount: boot })),
    sideshow: null,
    hasAsked: false,
    turnExpiresAt: now + TEEN_PATTI_TURN_MS,
    awaited: {},
    winners: null,
    isShown: false,
  };
}

export const potIn = ({ bets }: TeenPattiGame): number =>
  Object.values(bets).reduce((sum, coins) => sum + coins, 0);

const activeIn = ({ players, folded }: TeenPattiGame) => players.filter((userId) => !folded.includes(userId));

const worth = ({ hands, isMuflis }: TeenPattiGame, userId: string): number =>
  teenPattiHand(hands[userId]!).score * (isMuflis ? -1 : 1);

/** The seat's index, counted from the first player of a round. */
const placeOf = ({ players }: TeenPattiGame, userId: string) =>
  (players.indexOf(userId) - 1 + players.length) % players.length;

function passTurn(game: TeenPattiGame, now: number): TeenPattiGame {
  const { players, folded, turn } = game;
  const from = players.indexOf(turn);
  const next = players.map((_, step) => players[(from + step + 1) % players.length]!);
  const to = next.find((userId) => !folded.includes(userId))!;
  const round = game.round + (placeOf(game, to) <= placeOf(game, turn) ? 1 : 0);
  if (round > MAX_ROUNDS) return showdown(game);
  return { ...game, turn: to, round, hasAsked: false, turnExpiresAt: now + TEEN_PATTI_TURN_MS };
}

function showdown(game: TeenPattiGame): TeenPattiGame {
  const active = activeIn(game);
  const best = Math.max(...active.map((userId) => worth(game, userId)));
  return { ...game, isShown: true, winners: active.filter((userId) => worth(game, userId) === best) };
}

function fold(game: TeenPattiGame, userId: string, now: number): TeenPattiGame {
  const { sideshow } = game;
  const isInSideshow = sideshow?.from === userId || sideshow?.to === userId;
  const next = {
    ...game,
    folded: [...game.folded, userId],
    history: [...game.history, { userId, action: 'pack' }],
    sideshow: isInSideshow ? null : sideshow,
    ...(isInSideshow && { turnExpiresAt: now + TEEN_PATTI_TURN_MS }),
  };
  const active = activeIn(next);
  if (active.length === 1) return { ...next, winners: active };
  return game.turn === userId ? passTurn(next, now) : next;
}

/** The nearest player before this one who is still in and has seen their cards. */
function neighbourOf(game: TeenPattiGame, userId: string): string | undefined {
  const { players, seen } = game;
  const from = players.indexOf(userId);
  return players
    .map((_, step) => players[(from - step - 1 + 2 * players.length) % players.length]!)
    .find((other) => other !== userId && seen.includes(other) && activeIn(game).includes(other));
}

/** What the player may do now. */
export function rightsOf(game: TeenPattiGame, userId: string) {
  const active = activeIn(game);
  const isIn = !game.winners && active.includes(userId);
  const isSeen = game.seen.includes(userId);
  const mayAct = isIn && game.turn === userId && !game.sideshow;
  const canCompare = mayAct && game.round > 1;
  return {
    canSeeCards: isIn && !isSeen,
    canChaal: mayAct,
    canPack: mayAct,
    canShow: canCompare && active.length === 2,
    canSideshow:
      canCompare && active.length > 2 && isSeen && !game.hasAsked && neighbourOf(game, userId) !== undefined,
  };
}

function chaal(game: TeenPattiGame, userId: string, multiplier: number, now: number): TeenPattiGame {
  const isSeen = game.seen.includes(userId);
  if (!(isSeen ? [2, 4] : [1, 2]).includes(multiplier))
    throw refuse(400, 'INVALID_BET', 'Choose one of the two stakes.');
  const amount = game.stake * multiplier;
  return passTurn(
    {
      ...game,
      bets: { ...game.bets, [userId]: game.bets[userId]! + amount },
      stake: isSeen ? amount / 2 : amount,
      history: [...game.history, { userId, action: 'chaal', amount }],
    },
    now,
  );
}

function resolve(game: TeenPattiGame, userId: string, accept: boolean, now: number): TeenPattiGame {
  const { sideshow } = game;
  if (sideshow?.to !== userId) throw refuse(409, 'INVALID_STATE', 'Nobody has asked you for a sideshow.');
  const answered: TeenPattiGame = {
    ...game,
    sideshow: null,
    history: [...game.history, { userId, action: accept ? 'sideshow_accept' : 'sideshow_decline' }],
    turnExpiresAt: now + TEEN_PATTI_TURN_MS,
  };
  if (!accept) return answered;
  // The player who asked for the sideshow loses if both hands are equal.
  const hasAskerLost = worth(game, sideshow.from) <= worth(game, userId);
  return fold(answered, hasAskerLost ? sideshow.from : userId, now);
}

export function stepTeenPatti(
  game: TeenPattiGame,
  userId: string,
  action: TeenPattiAction,
  now: number,
): TeenPattiGame {
  const rights = rightsOf(game, userId);
  const require = (right: keyof typeof rights) => {
    if (rights[right]) return;
    const isTurn = game.turn === userId || game.winners;
    throw isTurn
      ? refuse(409, 'INVALID_MOVE', 'You cannot do that now.')
      : refuse(409, 'NOT_YOUR_TURN', 'It is not your turn.');
  };
  switch (action.type) {
    case 'see':
      require('canSeeCards');
      return { ...game, seen: [...game.seen, userId], history: [...game.history, { userId, action: 'see' }] };
    case 'chaal':
      require('canChaal');
      return chaal(game, userId, action.multiplier, now);
    case 'pack':
      require('canPack');
      return fold(game, userId, now);
    case 'show':
      require('canShow');
      return showdown({ ...game, history: [...game.history, { userId, action: 'show' }] });
    case 'sideshow':
      require('canSideshow');
      return {
        ...game,
        sideshow: { from: userId, to: neighbourOf(game, userId)! },
        hasAsked: true,
        history: [...game.history, { userId, action: 'sideshow_request' }],
        turnExpiresAt: now + TEEN_PATTI_TURN_MS,
      };
    case 'resolve':
      return resolve(game, userId, action.accept, now);
  }
}

/** Folds for a player who leaves, even if it is not their turn. */
export const quitTeenPatti = (game: TeenPattiGame, userId: string, now: number): TeenPattiGame =>
  game.winners || game.folded.includes(userId) ? game : fold(game, userId, now);

/**
 * The game as one player may see it: their own cards once they have looked, and others'
 * once they were compared.
 */
export function teenPattiViewFor(
  game: TeenPattiGame,
  userId: string | null,
  seats: TablePlayer[],
): TeenPattiState {
  const { hands, seen, folded, bets, stake, turn, round, history, sideshow, winners, isShown } = game;
  const isOver = winners !== null;
  const own = userId !== null && (isOver || seen.includes(userId)) ? hands[userId] : undefined;
  return {
    players: game.players.map((id) => {
      const { displayName, avatarUrl, avatarFrame, isBot } = seats.find((seat) => seat.userId === id) ?? {};
      const isOpen = isOver && (id === userId || (isShown && !folded.includes(id)));
      return {
        userId: id,
        displayName,
        avatarUrl,
        avatarFrame,
        isBot: Boolean(isBot),
        seen: seen.includes(id),
        folded: folded.includes(id),
        totalBet: bets[id],
        ...(isOpen && { cards: hands[id] }),
      };
    }),
    ...(!isOver && { currentTurnUserId: turn, turnExpiresAt: game.turnExpiresAt }),
    pot: potIn(game),
    currentStake: stake,
    roundCount: round,
    lastAction: history.at(-1),
    history,
    ...(own && { myCards: own, myHandName: teenPattiHand(own).name }),
    ...(userId !== null && rightsOf(game, userId)),
    ...(sideshow && { sideshowPending: { toUserId: sideshow.to } }),
    isRoundOver: isOver,
    ...(isOver && { winnerUserIds: winners }),
    ...(isShown && winners && { winningHandName: teenPattiHand(hands[winners[0]!]!).name }),
  };
}

/** A robot's move. It often plays blind at first, then by the value of its hand. */
export function robotTeenPattiMove(game: TeenPattiGame): TeenPattiAction {
  const userId = game.sideshow?.to ?? game.turn;
  const luck = seededRandom(`${game.seed}:${game.history.length}`).next();
  const { score } = teenPattiHand(game.hands[userId]!);
  // A good hand has at least a king or a pair, and a strong one at least a pair. In Muflis, a good hand is a high card of
  // at most ten, and a strong one of at most seven.
  const isGood = game.isMuflis ? score < 110_000 : score > 130_000;
  const isStrong = game.isMuflis ? score < 80_000 : score > 1_000_000;
  if (game.sideshow) return { type: 'resolve', accept: isGood || luck < 0.3 };
  const { canSeeCards, canShow, canSideshow } = rightsOf(game, userId);
  if (canSeeCards) {
    if (luck < (game.round === 1 ? 0.3 : 0.7)) return { type: 'see' };
    return { type: 'chaal', multiplier: luck > 0.95 ? 2 : 1 };
  }
  if (canShow && luck < (isStrong ? 0.3 : 0.6)) return { type: 'show' };
  if (canSideshow && luck < 0.2) return { type: 'sideshow' };
  if (!isGood && luck < 0.7) return { type: 'pack' };
  return { type: 'chaal', multiplier: isStrong && luck > 0.8 ? 4 : 2 };
}
