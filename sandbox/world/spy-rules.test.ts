/*
 * Plays whole games of spy through the rule functions, which take a state and return the next one.
 * `start` deals a game with a known spy, `toVote` brings it to the vote and `vote` casts the
 * votes; the tests then check the state that results. Player ids are single letters, which the
 * short notation for votes depends on. Several tests continue twice from one state, so a step must
 * not change the state it is given. The last test checks the word list itself.
 */
import { isMeant, judgeGuess } from './guesses';
import { dealSpy, expireSpy, type SpyGame, type SpyMove, spyViewFor, spyWinners, stepSpy } from './spy-rules';
import { SPY_WORDS } from './spy-words';

/** Starts a game in which "d" is the spy. */
function start(players = ['a', 'b', 'c', 'd', 'e'], isBlank = false): SpyGame {
  // The seed makes the deal repeatable, but the roles are overwritten below, so that the tests can
  // name the spy.
  const game = dealSpy(players, isBlank, 'seed', 0);
  const seats = game.seats.map((seat) => ({
    ...seat,
    role: seat.userId === 'd' ? ('spy' as const) : ('civilian' as const),
  }));
  return { ...game, seats };
}

/** Lets everybody describe their word, so that the vote begins. */
function toVote(game: SpyGame): SpyGame {
  // A new game first has to leave the reveal. One that is already in a later round starts at the
  // descriptions.
  let next = game.status === 'reveal' ? expireSpy(game, 0) : game;
  while (next.status === 'describe') next = stepSpy(next, next.speaker!, { type: 'describe' }, 0);
  return next;
}

/** "ab cb": "a" and "c" vote for "b". */
const vote = (game: SpyGame, votes: string) =>
  votes.split(' ').reduce((held, [voter, target]) => {
    const move: SpyMove = { type: 'vote', targetUserId: target! };
    return stepSpy(held, voter!, move, 0);
  }, game);

test('lets players speak in the order of seats, and removes the one with most votes', () => {
  const first = expireSpy(start(), 0);
  expect(first).toMatchObject({ status: 'describe', speaker: 'a' });
  expect(() => stepSpy(first, 'b', { type: 'describe' }, 0)).toThrow();
  // "b" gets three votes and "a" two, so "b" is out and is skipped when the speaker changes from
  // "a" to "c".
  const second = vote(toVote(first), 'ab ba cb db ea');
  expect(second).toMatchObject({ status: 'describe', speaker: 'a', round: 2, lastOut: { userId: 'b' } });
  expect(stepSpy(second, 'a', { type: 'describe' }, 0).speaker).toBe('c');
});

test.each([
  ['by a player who was voted out', 'ba'],
  ['for oneself', 'aa'],
  ['by somebody who has voted already', 'ac ad'],
])('refuses a vote %s', (_, votes) => {
  // Leaves a, c, d and e in the game, with "b" as the one who was voted out.
  const withoutB = vote(toVote(start()), 'ab ba cb db ea');
  const voting = toVote(withoutB);
  expect(() => vote(voting, votes)).toThrow();
});

test('repeats a tied vote among the tied players, and removes nobody after a second tie', () => {
  // "a" and "b" have two votes each and "c" has one, so only the first two stand in the second
  // vote.
  const tie = vote(toVote(start()), 'ab ba cb da ec');
  expect(tie).toMatchObject({ status: 'vote', isRevote: true, candidates: ['b', 'a'], votes: {} });
  expect(() => vote(tie, 'cd')).toThrow();
  // "e" has not voted yet, so the vote stays open at two against two. Letting it expire then
  // settles it as a second tie.
  expect(vote(tie, 'ab ba cb da')).toMatchObject({ isRevote: true });
  expect(expireSpy(vote(tie, 'ab ba cb da'), 0)).toMatchObject({
    status: 'describe',
    round: 2,
    lastOut: null,
  });
});

// "the word" stands for the civilians' word, which is drawn at random.
test.each([
  ['a caught spy wins by guessing the word', 'the word', 'spies', 'last_chance_guess_correct', ['d']],
  [
    'the civilians win after a wrong guess',
    'nothing of the kind',
    'civilians',
    'all_spies_eliminated',
    ['a', 'b', 'c', 'e'],
  ],
])('%s', (_, guess, winnerSide, winReason, winners) => {
  const caught = vote(toVote(start()), 'ad bd cd da ed');
  expect(caught.status).toBe('guess');
  // Even the right word is refused from anybody but the caught spy.
  expect(() => stepSpy(caught, 'a', { type: 'guess', word: caught.words.civilian }, 0)).toThrow();
  // The space and the capitals show that a guess need not match the word exactly.
  const word = guess === 'the word' ? ` ${caught.words.civilian.toUpperCase()}` : guess;
  const end = stepSpy(caught, 'd', { type: 'guess', word }, 0);
  expect(end).toMatchObject({ status: 'finished', winnerSide, winReason });
  expect(spyWinners(end)).toEqual(winners);
});

test('lets the spies win when they are as many as the civilians', () => {
  // After "b", the second vote removes "a" by two to one. That leaves one civilian, "c", against
  // the spy.
  const four = vote(toVote(start(['a', 'b', 'c', 'd'])), 'ab ba cb db');
  expect(vote(toVote(four), 'ac ca da')).toMatchObject({ winnerSide: 'spies', winReason: 'parity' });
});

test('lets the spies win when none of them is found in four rounds', () => {
  let silent = start();
  // Nobody speaks or votes; each phase just expires. The limit of 60 keeps a game that never
  // finishes from hanging the test.
  for (let phase = 0; phase < 60 && silent.status !== 'finished'; phase++) silent = expireSpy(silent, 0);
  expect(silent).toMatchObject({ round: 4, winnerSide: 'spies', winReason: 'max_rounds' });
});

test('removes the votes of and for a player who leaves, and gives them no share of the pot', () => {
  const voting = vote(toVote(start()), 'ae ba cb');
  // The vote of "a" was for "e" and goes too. The votes of "b" and "c" remain.
  const left = stepSpy(voting, 'e', { type: 'quit' }, 0);
  expect(left).toMatchObject({ status: 'vote', votes: { b: 'a', c: 'b' } });
  expect(stepSpy(voting, 'd', { type: 'quit' }, 0)).toMatchObject({ winnerSide: 'civilians' });
  const speaking = expireSpy(start(), 0);
  expect(stepSpy(speaking, 'a', { type: 'quit' }, 0).speaker).toBe('b');
  // "e" left earlier and does not share in the win, although a civilian.
  const end = stepSpy(left, 'd', { type: 'quit' }, 0);
  expect(spyWinners(end)).toEqual(['a', 'b', 'c']);
});

test('shows players only their own role and word until the end', () => {
  const game = start(undefined, true);
  // Stands for a civilian, the spy, and a viewer without a seat, who must get neither role nor
  // word.
  for (const id of ['a', 'd', null]) {
    const view = spyViewFor(game, id, []);
    expect(view.myRole).toBe({ a: 'civilian', d: 'spy' }[id ?? '']);
    expect(view.myWord).toBe({ a: game.words.civilian, d: '' }[id ?? '']);
    expect(JSON.stringify(view.players)).not.toMatch(/"(role|word)"/);
  }
});

test('has no similar words that could be mistaken for each other, and no clue that names its word', () => {
  for (const [first, second] of SPY_WORDS) {
    // Tested in both directions, as the result may depend on which word is the guess.
    expect(isMeant(first!.word, second!.word) || isMeant(second!.word, first!.word)).toBe(false);
    // Collects the clues that count as more than a wrong guess, so a failure lists them by name.
    for (const { word, clues } of [first!, second!])
      expect(clues.filter((clue) => judgeGuess(clue, word) !== 'wrong')).toEqual([]);
  }
});
