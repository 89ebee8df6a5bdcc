/*
 * Checks the rules of a drawing and guessing game, from judging a guess to sharing out the pot. A
 * game is a plain value: stepDrawing takes it with a player, a move and a time and returns the
 * next one, while expireDrawing moves on when a phase runs out. The tests chain these calls with
 * fixed times, so no real clock is needed. They then look at the game itself, at what drawTurnFor
 * shows to one player, or at the prizes from drawRewards.
 */
import {
  beginDrawing,
  blanksOf,
  DRAW_MS,
  type DrawGame,
  type DrawMove,
  drawRewards,
  drawTurnFor,
  expireDrawing,
  hintDrawing,
  stepDrawing,
} from './drawing-rules';
import { judgeGuess } from './guesses';

const SEATS = ['a', 'b', 'c'];

/**
 * A game in which player a has chosen and is drawing. The word is overwritten afterwards, so that
 * the tests know it whatever was on offer.
 */
const start = (word = 'ice cream'): DrawGame => ({
  ...stepDrawing(beginDrawing(SEATS, [], 'seed', 0), 'a', { type: 'choose', index: 1 }, 0),
  word,
});
const stroke = (id: string): DrawMove => ({
  type: 'stroke',
  piece: { id, tool: 'brush', color: '#000000', size: 5, points: [{ x: 0, y: 0 }] },
});
/**
 * Plays the moves one after the other as player a, each on the result of the one before.
 */
const paint = (game: DrawGame, ...moves: DrawMove[]) =>
  moves.reduce((held, move) => stepDrawing(held, 'a', move, 0), game);

test.each([
  ['Ice  Cream', 'correct'],
  ['icecream', 'correct'],
  ['éléphant', 'wrong'],
  ['ice craem', 'close'],
  ['is it ice cream', 'close'],
  ['ice', 'wrong'],
  ['', 'wrong'],
])('judges the guess "%s" as %s', (guess, verdict) => {
  expect(judgeGuess(guess, 'ice cream')).toBe(verdict);
});

test('counts a typing error in a short word as wrong, unless the guess contains the word', () => {
  expect([judgeGuess('bat', 'cat'), judgeGuess('cats', 'cat')]).toEqual(['wrong', 'close']);
});

test('gives more points for earlier guesses, and ends the turn when everybody has guessed', () => {
  const text = 'ice cream';
  const first = stepDrawing(start(), 'c', { type: 'guess', text }, 0);
  expect(first).toMatchObject({ status: 'drawing', turnScores: { c: 100, a: 25 } });
  expect(() => stepDrawing(first, 'c', { type: 'guess', text }, 0)).toThrow();
  expect(() => stepDrawing(first, 'a', { type: 'guess', text }, 0)).toThrow();
  // At half time a right guess earns 60 instead of 100. The artist gets 25 for each right guess,
  // so a rises from 25 to 50.
  const second = stepDrawing(first, 'b', { type: 'guess', text }, DRAW_MS / 2);
  expect(second).toMatchObject({ status: 'turn_end', turnScores: { c: 100, b: 60, a: 50 } });
  expect(expireDrawing(second, 0, SEATS)).toMatchObject({ artist: 'b', turnScores: {}, scores: { c: 100 } });
});

test('numbers the changes of a drawing without gaps, and undoes a whole stroke at once', () => {
  const drawn = paint(start(), stroke('x:0'), stroke('x:1'), stroke('y:0'));
  expect(drawn.canvas.map(({ seq }) => seq)).toEqual([1, 2, 3]);
  // The first undo removes y:0 and the second both parts of x. The third finds nothing and uses no
  // number, hence 3 + 2 = 5.
  const undone = paint(drawn, { type: 'undo' }, { type: 'undo' }, { type: 'undo' });
  expect(undone).toMatchObject({ canvas: [], canvasSeq: 5 });
  expect(paint(undone, stroke('z:0')).canvas[0]!.seq).toBe(6);
});

test('lets only the artist draw, and begins each turn with an empty canvas', () => {
  const drawn = paint(start(), stroke('x:0'));
  expect(() => stepDrawing(drawn, 'b', stroke('b:0'), 0)).toThrow();
  // The first call ends the turn and the second begins the next one.
  expect(expireDrawing(expireDrawing(drawn, 0, SEATS), 0, SEATS)).toMatchObject({ canvas: [], canvasSeq: 0 });
});

test('shows the word and the choices only to the artist until the turn ends', () => {
  const choosing = beginDrawing(SEATS, [], 'seed', 0);
  expect(drawTurnFor(choosing, 'a').wordChoices).toHaveLength(3);
  for (const id of ['b', null]) {
    expect(drawTurnFor(choosing, id).wordChoices).toBeUndefined();
    // The length counts letters without the space: 3 + 5 = 8.
    expect(drawTurnFor(start(), id)).toMatchObject({ blanks: '_ _ _   _ _ _ _ _', wordLength: 8 });
    expect(drawTurnFor(start(), id).word).toBeUndefined();
  }
  expect(drawTurnFor(start(), 'a').word).toBe('ice cream');
  expect(drawTurnFor(expireDrawing(start(), 0, SEATS), 'b').word).toBe('ice cream');
});

test('reveals at most half of the letters', () => {
  let game = start('cup');
  // Half of three letters is 1.5, so only one is shown, however many hints follow.
  for (let count = 0; count < 5; count++) game = hintDrawing(game);
  expect(blanksOf(game).match(/[A-Z]/g)).toHaveLength(1);
});

test('lets everybody draw once a round, and skips players who left', () => {
  const artists: string[] = [];
  let game = beginDrawing(SEATS, [], 'seed', 0);
  // The bound on phases keeps a game that never finishes from hanging the test.
  for (let phase = 0; phase < 99 && game.status !== 'finished'; phase++) {
    if (game.status === 'word_choice') artists.push(`${game.round}${game.artist}`);
    // Player b leaves during the fourth turn, 2a, so the second round goes on with c.
    if (artists.length === 4 && game.status === 'drawing') game = stepDrawing(game, 'b', { type: 'quit' }, 0);
    game = expireDrawing(game, 0, SEATS);
  }
  expect(artists).toEqual(['1a', '1b', '1c', '2a', '2c', '3a', '3c']);
});

test('ends the turn when its artist leaves, and the game when only one player is left', () => {
  const left = stepDrawing(start(), 'a', { type: 'quit' }, 0);
  expect(left.status).toBe('turn_end');
  expect(stepDrawing(left, 'b', { type: 'quit' }, 0)).toMatchObject({ status: 'finished', order: ['c'] });
});

// The pot is 300: 200 for the first and 100 for the second. Two winners split all of it into 150
// each, and two seconds split 100 into 50 each.
test.each([
  ['the first two players share them', { a: 90, b: 40, c: 10 }, 3, { a: 200, b: 100 }],
  ['two first players with equal points share both prizes', { a: 90, b: 90, c: 10 }, 3, { a: 150, b: 150 }],
  [
    'two second players with equal points share the second prize',
    { a: 90, b: 40, c: 40 },
    3,
    { a: 200, b: 50, c: 50 },
  ],
  ['everybody gets the stake back if nobody has scored', {}, 3, { a: 100, b: 100, c: 100 }],
])('shares the prizes: %s', (_, scores, seats, rewards) => {
  expect(drawRewards({ ...start(), scores }, 300, seats)).toEqual(rewards);
});

test('gives the pot to the better of two players', () => {
  expect(drawRewards({ ...start(), order: ['a', 'b'], scores: { b: 5 } }, 300, 2)).toEqual({ b: 300 });
});
