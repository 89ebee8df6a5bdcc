/*
 * Checks how ViruStage copes with states that arrive late or out of order, on Jest's fake clock.
 * `setUp` plays the part of the table: it subscribes to the stage, notes each new discard and
 * reports every flight as landed after FLIGHT_MS. The tests feed it states numbered by `seq`, let
 * time go by with `pass`, and compare the view. The last test checks the position cache alone.
 */
import type { ViruCard, ViruState } from '@/shared/wire/party-games';
import { createPositionCache } from './position-cache';
import { type Place, ViruStage } from './viru-stage';

const FLIGHT_MS = 420;
/**
 * The id is the face itself, so two states that both have 'red 2' on top show the same card and
 * not a new one.
 */
const card = (face: string): ViruCard => {
  const [color, value] = face.split(' ') as [ViruCard['color'], string];
  return { id: face, color, value };
};
/**
 * Each step takes one card from ravi, 89 at seq 10 and 88 at seq 11, so by default nobody draws.
 * `fields` comes last: an explicit `myHand: undefined` removes the default hand.
 */
const state = (seq: number, top = `red ${seq}`, fields: Partial<ViruState> = {}): ViruState => ({
  seq,
  topCard: card(top),
  currentColor: 'red',
  currentTurnUserId: 'me',
  cardCounts: { me: 2, ravi: 99 - seq },
  myHand: [card('red 9'), card('blue 3')],
  ...fields,
});

const PLACES: Record<string, Place> = {
  pile: { x: 1, y: 1 },
  discard: { x: 2, y: 2 },
  hand: { x: 3, y: 3 },
  ravi: { x: 4, y: 4 },
};

function setUp(measure = async (anchor: string): Promise<Place | null> => PLACES[anchor] ?? null) {
  const calls: string[] = [];
  const stage = new ViruStage({ userId: 'me', measure, onCall: (text) => calls.push(text) });
  const discards: (string | undefined)[] = [];
  stage.subscribe(() => {
    const { discard, flights } = stage.getView();
    // Repeats in a row are skipped, but a return to an earlier card is noted, so that a table that
    // goes back fails the order checks.
    if (discard && discards.at(-1) !== discard.id) discards.push(discard.id);
    for (const { id } of flights)
      if (!flying.has(id)) {
        flying.add(id);
        setTimeout(() => stage.landed(id), FLIGHT_MS);
      }
  });
  const flying = new Set<string>();
  return { stage, discards, calls };
}
/**
 * The async form also lets promises settle, which `measure` needs: even pass(0) is enough to start
 * a flight.
 */
const pass = (ms: number) => jest.advanceTimersByTimeAsync(ms);
const seqOf = (stage: ViruStage) => stage.getView().state?.seq;

beforeEach(() => void jest.useFakeTimers());
afterEach(() => void jest.useRealTimers());

test('cards land one after the other in the order of play, however their states arrive', async () => {
  const { stage, discards } = setUp();
  stage.receive(state(9));
  for (const seq of [10, 13, 11, 12]) stage.receive(state(seq));
  await pass(0);
  expect(stage.getView()).toMatchObject({ discard: { id: 'red 9' }, flights: [{ card: { id: 'red 10' } }] });
  expect(seqOf(stage)).toBe(10);
  await pass(FLIGHT_MS);
  expect(seqOf(stage)).toBe(11);
  // Landings come at 420, 840, 1260 and 1680 ms; this reaches 1730.
  await pass(3 * FLIGHT_MS + 50);
  expect(discards).toEqual(['red 9', 'red 10', 'red 11', 'red 12', 'red 13']);
  expect(stage.getView().flights).toEqual([]);
});

test('the table never returns to an older state, and ends with the newest, in whatever order they arrive', async () => {
  for (let round = 1; round <= 60; round++) {
    const { stage, discards } = setUp();
    let seed = round;
    const random = () => {
      // A fixed sequence per round, so that a failing order can be repeated. The seed starts at 1
      // or more, because 0 would stay 0.
      seed = (seed * 48_271) % 2_147_483_647;
      return seed / 2_147_483_647;
    };
    // Every third state changes no card.
    const states = Array.from({ length: 12 }, (_, i) => state(i + 2, `red ${Math.floor((i * 2) / 3) + 10}`));
    stage.receive(state(1));
    for (const next of states.map((one) => ({ one, at: random() })).sort((a, b) => a.at - b.at)) {
      stage.receive(next.one);
      await pass(random() * 500);
    }
    // Enough time for the eight new cards, red 10 to red 17, to land one by one: 3360 of 5040 ms.
    await pass(12 * FLIGHT_MS);
    expect(seqOf(stage)).toBe(13);
    expect(stage.isMoving()).toBe(false);
    expect(discards.at(-1)).toBe('red 17');
    // Holds only if no card repeats and the numbers rise; a skipped card is allowed.
    expect(discards).toEqual(
      [...new Set(discards)].sort((a, b) => Number(a!.slice(4)) - Number(b!.slice(4))),
    );
  }
});

test('shows a state without a new card at once, and keeps the hand if the state has none', async () => {
  const { stage } = setUp();
  stage.receive(state(1));
  stage.receive(state(2));
  stage.receive(state(3, 'red 2', { currentTurnUserId: 'ravi', myHand: undefined }));
  // Nothing is awaited in this test, so the view must change within the call. The empty objects
  // match any two cards.
  expect(stage.getView().state).toMatchObject({ currentTurnUserId: 'ravi', myHand: [{}, {}] });
  stage.replace(state(4, 'red 2', { myHand: undefined }));
  expect(stage.getView().state?.myHand).toHaveLength(2);
  stage.receive(state(5, 'red 2', { myHand: [] }));
  expect(stage.getView().state?.myHand).toEqual([]);
});

test('skips the flight of a card if a position is unknown', async () => {
  const { stage } = setUp(async (anchor) => (anchor === 'discard' ? null : PLACES[anchor]!));
  stage.receive(state(1));
  stage.receive(state(2));
  stage.receive(state(3));
  await pass(0);
  expect(stage.getView()).toMatchObject({ discard: { id: 'red 3' }, flights: [], state: { seq: 3 } });
});

test('goes on after 900 ms if a position is never measured', async () => {
  const { stage } = setUp(() => new Promise(() => {}));
  stage.receive(state(1));
  stage.receive(state(2));
  stage.receive(state(3));
  await pass(899);
  expect(seqOf(stage)).toBe(2);
  // 899 + 901 = 1800 ms: each of the two cards waits its own 900.
  await pass(901);
  expect(stage.getView()).toMatchObject({ discard: { id: 'red 3' }, state: { seq: 3 } });
});

test("the user's card flies from where it was dropped, and late states do not bring it back", async () => {
  const { stage } = setUp();
  stage.receive(state(20));
  stage.play(card('red 9'), undefined, { x: 50, y: 60 });
  // Half a step ahead, so that the server's next state counts as newer.
  expect(stage.getView()).toMatchObject({
    state: { seq: 20.5, topCard: { id: 'red 9' }, myHand: [{ id: 'blue 3' }] },
  });
  stage.receive(state(20));
  expect(seqOf(stage)).toBe(20.5);
  await pass(0);
  expect(stage.getView().flights).toMatchObject([{ from: { x: 50, y: 60 }, to: PLACES.discard }]);
  // Neither an empty answer nor one without a top card changes the table, although 22 is above
  // 20.5.
  stage.answer(undefined);
  stage.answer({ seq: 22 });
  expect(seqOf(stage)).toBe(20.5);
  stage.answer({ seq: 21, topCard: card('red 9'), currentTurnUserId: 'ravi' });
  expect(stage.getView().state).toMatchObject({
    seq: 21,
    currentTurnUserId: 'ravi',
    myHand: [{ id: 'blue 3' }],
  });
});

test('a refused card returns to the hand, but newer states stay', async () => {
  const { stage } = setUp();
  stage.receive(state(20));
  const refuse = stage.play(card('red 9'));
  await pass(FLIGHT_MS);
  refuse();
  expect(stage.getView()).toMatchObject({ discard: { id: 'red 20' }, state: { seq: 20, myHand: [{}, {}] } });

  const refuseLate = stage.play(card('red 9'));
  await pass(1_000);
  // Without a hand in this state, red 9 can only come back through `refuseLate`.
  stage.receive(state(22, 'red 5', { myHand: undefined }));
  refuseLate();
  expect(stage.getView().state).toMatchObject({ seq: 22, topCard: { id: 'red 5' }, myHand: [{}, {}] });

  const refuseVeryLate = stage.play(card('red 9'));
  // Here the state brings its own hand, which lacks red 9: the card was played after all, so a
  // late refusal must not add it.
  stage.receive(state(24, 'red 9', { myHand: [card('blue 3')] }));
  refuseVeryLate();
  expect(stage.getView().state).toMatchObject({ seq: 24, myHand: [{ id: 'blue 3' }] });
});

test('shows at most six flying cards for a player who draws, and how many there are', async () => {
  const { stage } = setUp();
  stage.receive(state(1, 'red 1', { cardCounts: { ravi: 2 } }));
  await pass(0);
  expect(stage.getView()).toMatchObject({ flights: [], pops: [] });
  // The 8 new cards of ravi give six flights, 110 ms apart. For meera, who has no earlier count
  // and no place, nothing may appear.
  stage.receive(state(2, 'red 1', { cardCounts: { ravi: 10, meera: 7 } }));
  await pass(0);
  const { flights, pops } = stage.getView();
  expect(flights.map(({ delay }) => delay)).toEqual([0, 110, 220, 330, 440, 550]);
  expect(pops).toMatchObject([{ ...PLACES.ravi, text: '+8' }]);
});

test('calls out action cards, but no wild card that only changes the colour', async () => {
  const { stage, calls } = setUp();
  stage.receive(state(1));
  stage.receive(state(2, 'red draw2', { mode: 'stacking', stackingPenalty: 4 }));
  stage.receive(state(3, 'wild wild'));
  await pass(2_000);
  expect(calls).toEqual(['+2 · STACK +4']);
});

test('a new match starts without anything of the last one', async () => {
  const { stage } = setUp();
  stage.receive(state(50));
  stage.receive(state(51, 'red 51', { cardCounts: { ravi: 9 } }));
  // With ravi going from 9 to 47 cards, a played card and a draw are still outstanding when
  // `clear` is called. Afterwards seq 1 must count, though it is lower than 52.
  stage.receive(state(52));
  stage.clear();
  stage.receive(state(1));
  await pass(2_000);
  expect(stage.getView()).toMatchObject({
    state: { seq: 1 },
    discard: { id: 'red 1' },
    flights: [],
    pops: [],
  });
});

test('a measured position expires', () => {
  let now = 0;
  const cache = createPositionCache<string>(1_500, () => now);
  cache.set('pile', 'here');
  now = 1_499;
  expect(cache.get('pile')).toBe('here');
  now = 1_500;
  expect(cache.get('pile')).toBeUndefined();
});
