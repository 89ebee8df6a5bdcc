/*
 * Checks the game without a screen: the geometry of the hand, the seating, the choice of sounds,
 * the texts about a turn, and the hook that plays cards. The first groups call plain functions
 * with small states made by `card` and `people`. The last two tests render `useViruMatch` with a
 * mocked session and a fake backend, and control the order in which responses and events arrive.
 */
import { act, renderHook } from '@testing-library/react-native';
import { useTableMatchSession } from '@/features/table-games/use-table-match-session';
import { fakeBackend, later, type Reply } from '@/scripts/jest/backend';
import { settle } from '@/scripts/jest/waiting';
import type { ViruCard, ViruState } from '@/shared/wire/party-games';
import { cardUnder, fanOf, placeInFan } from './cards/fan';
import { seatsAround } from './match/players';
import { useViruMatch } from './match/use-viru-match';
import { soundsBetween } from './sound/umo-sounds';
import { matchHint, turnText } from './table/words';

// Jest moves this call above the imports, so `useViruMatch` gets the mocked session too. Each test
// that renders the hook has to set a return value first.
jest.mock('@/features/table-games/use-table-match-session');

/**
 * "red 5" becomes a red card with the value 5. The face is also the id, so two cards with the same
 * face would count as the same card.
 */
const card = (face: string): ViruCard => {
  const [color, value] = face.split(' ') as [ViruCard['color'], string];
  return { id: face, color, value };
};
const people = (...ids: string[]) => ids.map((userId) => ({ userId, displayName: userId }));

test('picks the card under the finger, or the outermost one beyond the fan', () => {
  const fan = fanOf(7, 70, 45, 393);
  // Index 3 starts three distances of 45 after the first card. The extra 5 puts the finger just
  // inside its visible strip.
  const middle = fan.startX + 3 * 45 + 5;
  expect([-20, middle, 390].map((x) => cardUnder(fan, x))).toEqual([0, 3, 6]);
  expect(cardUnder(fanOf(1, 84, 0, 393), 5)).toBe(0);
  // An empty hand has no outermost card, hence -1 instead of an index.
  expect(cardUnder(fanOf(0, 84, 0, 393), 200)).toBe(-1);
});

test.each([7, 14, 20])(
  'in a hand of %s cards, a touch on the printed corner of a card selects it',
  (count) => {
    const width = 393;
    // The same formula as in `handSizes`. Its lower limit of five is left out, as it makes no
    // difference here: even seven cards give 7 * 0.75 = 5.25. With 20 cards the width is 52 and
    // the distance (393 - 48 - 52) / 19 = 15.4, the narrowest strip tested.
    const cardWidth = Math.min(84, Math.max(52, width / (count * 0.75)));
    const overlap = Math.min(cardWidth * 0.65, (width - 48 - cardWidth) / (count - 1));
    const fan = fanOf(count, cardWidth, overlap, width);
    // For each card, finds where its corner ends up after the rotation and asks which card is
    // there.
    const selected = Array.from({ length: count }, (_, index) => {
      const { left, rotation } = placeInFan(fan, index);
      const angle = (rotation * Math.PI) / 180;
      // The number is in the upper left corner, and the card rotates around its centre.
      const [x, y] = [overlap / 2 - cardWidth / 2, 12 - cardWidth * 0.74];
      // The centre of the card plus the rotated offset. Only the horizontal part is computed,
      // because `cardUnder` takes no height.
      return cardUnder(fan, left + cardWidth / 2 + x * Math.cos(angle) - y * Math.sin(angle));
    });
    // Each touch has to find its own card, so the result must be 0, 1, 2 and so on.
    expect(selected).toEqual(selected.map((_, index) => index));
  },
);

test('seats the others clockwise from the viewer, or from the first player for spectators', () => {
  const four = people('a', 'b', 'c', 'd');
  // Starting after c, the order is d, then around the end of the list to a and b.
  expect(seatsAround(four, 'c')).toEqual({
    bottom: 'c',
    others: [
      { side: 'left', userId: 'd' },
      { side: 'top', userId: 'a' },
      { side: 'right', userId: 'b' },
    ],
    isWatching: false,
  });
  // x is not among the players, so the first one takes the bottom seat. A single opponent sits at
  // the top.
  expect(seatsAround(people('a', 'b'), 'x')).toEqual({
    bottom: 'a',
    others: [{ side: 'top', userId: 'b' }],
    isWatching: true,
  });
});

test('plays one sound for each change, and none covers another', () => {
  const before: ViruState = {
    topCard: card('red 5'),
    currentTurnUserId: 'ravi',
    cardCounts: { me: 3, ravi: 2, meera: 4 },
  };
  // Each case changes some fields of `before`. Fields that are not named stay equal and must cause
  // no sound.
  const change = (fields: Partial<ViruState>) => soundsBetween(before, { ...before, ...fields }, 'me');
  // Four things happen at once: a +4 is played, blue is chosen, the turn comes to the viewer, and
  // ravi is down to one card. Meera's four new cards add no sound of their own. Sorting by the
  // delay makes the order in which the sounds are returned irrelevant.
  expect(
    change({
      topCard: card('wild wild_draw4'),
      currentColor: 'blue',
      currentTurnUserId: 'me',
      cardCounts: { me: 3, ravi: 1, meera: 8 },
    }).sort((a, b) => a[1] - b[1]),
  ).toEqual([
    ['plus4', 0],
    ['myTurn', 250],
    ['blue', 350],
    ['zaz', 500],
  ]);
  // Two players receive cards in the same change, but the sound is played once.
  expect(change({ cardCounts: { me: 3, ravi: 4, meera: 6 } })).toEqual([['draw', 0]]);
  expect(change({ currentTurnUserId: 'me' })).toEqual([['myTurn', 250]]);
  expect(change({})).toEqual([]);
});

test('says whose turn it is, what that player can do, and which cards fit', () => {
  const me = { isMyTurn: true, canPlay: false, turnName: 'Ravi' };
  // Two +4 cards have piled up, so the next player owes 8.
  const chain: ViruState = {
    topCard: card('wild wild_draw4'),
    stackingPenalty: 8,
    stackingCardType: 'wild_draw4',
  };
  expect(turnText(chain, me)).toBe('NO +4 · TAP THE DECK TO DRAW 8');
  expect(turnText(chain, { ...me, canPlay: true })).toBe('STACK A +4 OR DRAW 8');
  // The empty state is enough here, because the turn of somebody else depends on the name alone.
  expect(turnText({}, { ...me, isMyTurn: false })).toBe("RAVI'S TURN");
  // During a penalty the colour does not help, so there is no hint although a top card exists.
  expect(matchHint(chain)).toBeNull();
  expect(matchHint({ topCard: card('blue 7'), currentColor: 'blue' })).toEqual({
    color: 'BLUE',
    rest: ' or 7 · wild cards always fit',
  });
  // A wild card on top has no value to match, so the text goes straight to the wild cards.
  expect(matchHint({ topCard: card('wild wild'), currentColor: 'red' })?.rest).toBe(
    ' · wild cards always fit',
  );
});

test("removes a played card from the hand when its response is lost and the table's state has no hands", async () => {
  const [five, six] = [card('red 5'), card('red 6')];
  const gameState: ViruState = { topCard: card('red 4'), currentColor: 'red', currentTurnUserId: 'me' };
  const next = { currentTurnUserId: 'ravi', turnExpiresAt: Date.now() + 14_000 };
  // What the server sends to the whole table: the turn has moved on and the five is on top, but
  // `myHand` is missing.
  const table = { ...gameState, ...next, topCard: five };
  // One object that the mock returns in each render. `reload` changes it in place, as if the
  // server had sent the hand without the five.
  const session = {
    match: { _id: 'm', status: 'active' },
    players: [],
    gameState: { ...gameState, myHand: [five, six] },
    setError: () => {},
    reload: async () => void Object.assign(session, { gameState: { ...table, myHand: [six] } }),
  };
  // The mock also records its calls. The test takes `onGameEvent` from the last one, and so plays
  // the part of the server.
  const hookMock = jest.mocked(useTableMatchSession).mockReturnValue(session as never).mock;
  // Keeps the request open until the test answers it, so that the event can arrive before the
  // response.
  const answer = later<Reply>();
  fakeBackend({ 'POST /games/viru/m/play': () => answer.promise });
  const options = { userId: 'me', visible: true, roomId: 'r' };
  const { result, rerender } = await renderHook(() => useViruMatch(options));
  // The order of these steps is the case being tested: the card is played, the table's state
  // arrives, and only then does the request fail with 504.
  await act(async () => result.current.play(five));
  await act(async () => void hookMock.lastCall![0].onGameEvent!('VIRU_STATE', { state: table }));
  await act(async () => answer.give({ status: 504 }));
  await act(settle);
  // Changing the session object does not make React render, so the hook has to be rendered again
  // to read the new hand.
  await rerender(undefined);
  expect(result.current.state?.myHand).toEqual([six]);
});

test('a double tap plays only one card, even if that gives the user another turn', async () => {
  const [skip, six] = [card('red skip'), card('red 6')];
  const gameState = { topCard: card('red 4'), currentColor: 'red', currentTurnUserId: 'me' };
  // This state stays the same throughout: it is still the user's turn and both cards are in the
  // hand. The session therefore gives no reason to refuse the second card.
  jest.mocked(useTableMatchSession).mockReturnValue({
    match: { _id: 'm', status: 'active' },
    players: [],
    gameState: { ...gameState, myHand: [skip, six] },
    setError: () => {},
  } as never);
  const { callsOf } = fakeBackend({ 'POST /games/viru/m/play': () => ({ body: {} }) });
  const { result } = await renderHook(() => useViruMatch({ userId: 'me', visible: true, roomId: 'r' }));
  // The first request is answered and settled before the second tap, so a check for a request in
  // progress would not be enough to stop it.
  for (const one of [skip, six]) {
    await act(async () => result.current.play(one));
    await act(settle);
  }
  expect(callsOf('POST /games/viru/m/play')).toHaveLength(1);
});
