// The rules of Who Is the Spy, as pure functions: a game and a move give the next state. All civilians have the same
// secret word, and the spies a similar one or none. Players describe their word in turn, then vote one of them out. A
// spy who is voted out can still win by guessing the civilians' word.
import type { SpyPlayer, SpyRole, SpyState } from '@/shared/wire/party-games';
import type { TablePlayer } from '@/shared/wire/table-games';
import { refuse } from '../http/refusal';
import { isMeant } from './guesses';
import { seededRandom } from './random';
import { SPY_WORDS } from './spy-words';

const REVEAL_MS = 5_000;
const CLUE_MS = 30_000;
const VOTE_MS = 20_000;
const REVOTE_MS = 15_000;
const GUESS_MS = 15_000;
const MAX_ROUNDS = 4;
/** With this many players or more, there are two spies. */
const TWO_SPIES_FROM = 7;

interface Seat {
  userId: string;
  role: SpyRole;
  isOut: boolean;
  hasQuit: boolean;
}

export interface SpyGame {
  /** Words and spies are drawn from this seed. */
  seed: string;
  seq: number;
  /** Increases with every phase and every speaker. */
  phase: number;
  status: SpyState['status'];
  /** By role. The spies' word is "" if they get none. */
  words: Record<SpyRole, string>;
  seats: Seat[];
  round: number;
  speaker: string | null;
  deadlineAt: number;
  /** By voter: the player they voted for. */
  votes: Record<string, string>;
  isRevote: boolean;
  candidates: string[];
  lastOut: Seat | null;
  winnerSide: 'civilians' | 'spies' | null;
  winReason: string | null;
}

export type SpyMove =
  | { type: 'describe' }
  | { type: 'vote'; targetUserId: string }
  | { type: 'guess'; word: string }
  | { type: 'quit' };

/** Begins a game. With `isBlank`, the spies get no word. */
export function dealSpy(players: string[], isBlank: boolean, seed: string, now: number): SpyGame {
  const random = seededRandom(seed);
  const [civilian, spy] = random.shuffled(random.pick(SPY_WORDS)).map(({ word }) => word);
  const spies = random.shuffled(players).slice(0, players.length < TWO_SPIES_FROM ? 1 : 2);
  return {
    seed,
    seq: 1,
    phase: 1,
    status: 'reveal',
    words: { civilian: civilian!, spy: isBlank ? '' : spy! },
    seats: players.map((userId) => ({
      userId,
      role: spies.includes(userId) ? 'spy' : 'civilian',
      isOut: false,
      hasQuit: false,
    })),
    round: 1,
    speaker: null,
    deadlineAt: now + REVEAL_MS,
    votes: {},
    isRevote: false,
    candidates: [],
    lastOut: null,
    winnerSide: null,
    winReason: null,
  };
}

/** Players who have neither been voted out nor left. */
export const livingIn = ({ seats }: SpyGame): string[] =>
  seats.filter(({ isOut }) => !isOut).map(({ userId }) => userId);

const enterPhase = (game: SpyGame, change: Partial<SpyGame>): SpyGame => ({
  ...game,
  speaker: null,
  votes: {},
  isRevote: false,
  candidates: [],
  ...change,
  phase: game.phase + 1,
});

const win = (game: SpyGame, winnerSide: SpyGame['winnerSide'], winReason: string): SpyGame =>
  enterPhase(game, { status: 'finished', winnerSide, winReason, deadlineAt: 0 });

const speak = (game: SpyGame, speaker: string, now: number): SpyGame =>
  enterPhase(game, { status: 'describe', speaker, deadlineAt: now + CLUE_MS });

/** The next player describes their word. After the last one, the vote begins. */
function speakOn(game: SpyGame, now: number): SpyGame {
  const order = game.seats.map(({ userId }) => userId);
  const living = livingIn(game);
  const next = order.slice(order.indexOf(game.speaker!) + 1).find((userId) => living.includes(userId));
  return next ? speak(game, next, now) : enterPhase(game, { status: 'vote', deadlineAt: now + VOTE_MS });
}

/** The finished game if no spies are left, or no more civilians than spies; else null. */
function decided(game: SpyGame): SpyGame | null {
  const roles = game.seats.filter(({ isOut }) => !isOut).map(({ role }) => role);
  const spies = roles.filter((role) => role === 'spy').length;
  if (spies === 0) return win(game, 'civilians', 'all_spies_eliminated');
  return spies * 2 >= roles.length ? win(game, 'spies', 'parity') : null;
}

function nextRound(game: SpyGame, now: number): SpyGame {
  const end = decided(game);
  if (end) return end;
  if (game.round === MAX_ROUNDS) return win(game, 'spies', 'max_rounds');
  return speak({ ...game, round: game.round + 1 }, livingIn(game)[0]!, now);
}

function countVotes(game: SpyGame, now: number): SpyGame {
  const counts = new Map<string, number>();
  for (const target of Object.values(game.votes)) counts.set(target, (counts.get(target) ?? 0) + 1);
  const most = Math.max(...counts.values());
  const first = [...counts].filter(([, count]) => count === most).map(([userId]) => userId);
  if (first.length === 0) return nextRound(game, now);
  if (first.length > 1) {
    if (game.isRevote) return nextRound(game, now);
    return enterPhase(game, {
      status: 'vote',
      isRevote: true,
      candidates: first,
      deadlineAt: now + REVOTE_MS,
    });
  }
  const next = remove(game, first[0]!);
  return next.lastOut!.role === 'spy'
    ? enterPhase(next, { status: 'guess', deadlineAt: now + GUESS_MS })
    : nextRound(next, now);
}

function remove(game: SpyGame, userId: string): SpyGame {
  const seats = game.seats.map((seat) => (seat.userId === userId ? { ...seat, isOut: true } : seat));
  return { ...game, seats, lastOut: seats.find((seat) => seat.userId === userId)! };
}

function vote(game: SpyGame, userId: string, target: string, now: number): SpyGame {
  const living = livingIn(game);
  if (game.status !== 'vote' || !living.includes(userId))
    throw refuse(409, 'INVALID_STATE', 'You cannot vote now.');
  if (game.votes[userId]) throw refuse(409, 'ALREADY_VOTED', 'You have voted already.');
  const targets = game.isRevote ? game.candidates : living;
  if (target === userId || !living.includes(target) || !targets.includes(target))
    throw refuse(400, 'INVALID_TARGET', 'You cannot vote for this player.');
  const next = { ...game, votes: { ...game.votes, [userId]: target } };
  return Object.keys(next.votes).length === living.length ? countVotes(next, now) : next;
}

function quit(game: SpyGame, userId: string, now: number): SpyGame {
  const wasIn = livingIn(game).includes(userId);
  const seats = game.seats.map((seat) =>
    seat.userId === userId ? { ...seat, isOut: true, hasQuit: true } : seat,
  );
  const next = { ...game, seats };
  if (game.status === 'guess' && game.lastOut?.userId === userId) return nextRound(next, now);
  if (!wasIn) return next;
  const end = game.status === 'guess' ? null : decided(next);
  if (end) return end;
  if (game.speaker === userId) return speakOn(next, now);
  if (game.status !== 'vote') return next;
  const votes = Object.entries(game.votes).filter((pair) => !pair.includes(userId));
  const left = { ...next, votes: Object.fromEntries(votes) };
  return votes.length === livingIn(left).length ? countVotes(left, now) : left;
}

function apply(game: SpyGame, userId: string, move: SpyMove, now: number): SpyGame {
  switch (move.type) {
    case 'describe':
      if (game.speaker !== userId) throw refuse(409, 'NOT_YOUR_TURN', 'It is not your turn to speak.');
      return speakOn(game, now);
    case 'vote':
      return vote(game, userId, move.targetUserId, now);
    case 'guess':
      if (game.status !== 'guess' || game.lastOut?.userId !== userId)
        throw refuse(409, 'INVALID_STATE', 'You cannot guess now.');
      return isMeant(move.word, game.words.civilian)
        ? win(game, 'spies', 'last_chance_guess_correct')
        : nextRound(game, now);
    case 'quit':
      return quit(game, userId, now);
  }
}

export const stepSpy = (game: SpyGame, userId: string, move: SpyMove, now: number): SpyGame =>
  game.status === 'finished' ? game : { ...apply(game, userId, move, now), seq: game.seq + 1 };

/** Moves on when the time of a phase is up. */
export function expireSpy(game: SpyGame, now: number): SpyGame {
  const after = {
    reveal: () => speak(game, livingIn(game)[0]!, now),
    describe: () => speakOn(game, now),
    vote: () => countVotes(game, now),
    guess: () => nextRound(game, now),
    finished: () => game,
  }[game.status]();
  return { ...after, seq: game.seq + 1 };
}

/** The players who share the pot. */
export const spyWinners = ({ seats, winnerSide }: SpyGame): string[] =>
  seats
    .filter(({ role, hasQuit }) => !hasQuit && (role === 'spy') === (winnerSide === 'spies'))
    .map(({ userId }) => userId);

const wordOf = ({ words }: SpyGame, { role }: Seat) => words[role];

/** The game as one player may see it. Other players' roles and words are hidden until the end. */
export function spyViewFor(game: SpyGame, userId: string | null, players: TablePlayer[]): SpyState {
  const { seats, lastOut, status } = game;
  const isOver = status === 'finished';
  const own = seats.find((seat) => seat.userId === userId);
  return {
    seq: game.seq,
    status,
    round: game.round,
    ...(own && { myRole: own.role, myWord: wordOf(game, own) }),
    players: seats.map((seat, seatIndex): SpyPlayer => {
      const player = players.find((one) => one.userId === seat.userId);
      return {
        userId: seat.userId,
        displayName: player?.displayName,
        avatarUrl: player?.avatarUrl,
        avatarFrame: player?.avatarFrame,
        seatIndex,
        isEliminated: seat.isOut,
        isConnected: !seat.hasQuit,
        ...(isOver && { role: seat.role, word: wordOf(game, seat), payoutCoins: player?.payoutCoins ?? 0 }),
      };
    }),
    activeSpeakerUserId: game.speaker ?? undefined,
    deadlineAt: game.deadlineAt || undefined,
    votedUserIds: Object.keys(game.votes),
    isRevote: game.isRevote,
    revoteCandidateIds: game.candidates,
    ...(lastOut && { lastEliminatedUserId: lastOut.userId, lastEliminatedRole: lastOut.role }),
    ...(isOver && {
      winnerSide: game.winnerSide ?? undefined,
      winReason: game.winReason ?? undefined,
      winnerUserIds: spyWinners(game),
    }),
  };
}
