/*
 * Checks the rules and texts of the pool table without rendering a screen. Small builders make
 * balls, states, people and touch events, and the tests pass these to pure functions for aiming,
 * guides, groups, pipes and the banner. Only useAim needs a renderer: its tests call the touch
 * handlers directly, read the power from its shared value and wait for the mocked shoot.
 */
import { renderHook, waitFor } from '@testing-library/react-native';
import type { AccessibilityActionEvent, GestureResponderEvent } from 'react-native';
import { makeMutable } from 'react-native-reanimated';
import { peopleOf } from '@/features/table-games/shot-match';
import { POCKETS, TABLE_W } from '@/shared/pool/table';
import type { PoolBall, PoolState, TableMatch } from '@/shared/wire/table-games';
import { guidesOf } from './aim/guides';
import { aimAtBalls, firstPlacement, illegalBalls, spinAt } from './aim/rules';
import { useAim } from './aim/use-aim';
import { groupLine, ownerOf, pocketedBalls } from './match/groups';
import { turnLine } from './match/turn-line';
import { layoutTable } from './scene/layout';
import { inPipeOrder } from './side/ball-pipe';

/**
 * The order of the conditions matters: 0 and 8 must be taken out before the comparison, or 0 would
 * count as solid and 8 as a stripe.
 */
const typeOf = (num: number): PoolBall['type'] =>
  num === 0 ? 'cue' : num === 8 ? 'eight' : num < 8 ? 'solid' : 'stripe';
const ball = (num: number, x: number, y: number, isPocketed = false): PoolBall => ({
  id: num === 0 ? 'cue' : String(num),
  num,
  type: typeOf(num),
  x,
  y,
  isPocketed,
});
/**
 * Fills in just the fields these tests read, hence the cast. `more` is spread last, so it can
 * replace the players or the phase.
 */
const stateWith = (balls: PoolBall[], more: Partial<PoolState> = {}) =>
  ({
    phase: 'play',
    balls,
    players: [
      { userId: 'me', group: 'solids' },
      { userId: 'bot_1', group: 'stripes' },
    ],
    ...more,
  }) as PoolState;

test("a stroke must hit the player's group before other balls, or the eight once that group is pocketed", () => {
  const balls = [ball(0, 0.5, 0.5), ball(1, 1, 0.5), ball(9, 1.2, 0.5), ball(8, 1.4, 0.5)];
  expect(Object.keys(illegalBalls(stateWith(balls), 'me')).sort()).toEqual(['8', '9']);
  expect(Object.keys(illegalBalls(stateWith(balls), 'bot_1')).sort()).toEqual(['1', '8']);
  // With the only solid pocketed, the eight becomes a legal target for "me" and just the stripe
  // stays forbidden.
  balls[1] = ball(1, 1, 0.5, true);
  expect(Object.keys(illegalBalls(stateWith(balls), 'me'))).toEqual(['9']);
  // Someone without a seat has no group, so nothing is marked for them.
  expect(illegalBalls(stateWith(balls), 'spectator')).toEqual({});
});

test('the cue ball belongs to no group, even if the server calls it a solid ball', () => {
  // If this cue ball counted as solid, "me" would still have one solid left, and the eight would
  // be forbidden.
  const cue: PoolBall = { ...ball(0, 0.5, 0.5), type: 'solid' };
  const state = stateWith([cue, ball(1, 1, 0.5, true), ball(8, 1.4, 0.5)]);
  expect(illegalBalls(state, 'me')).toEqual({});
  expect(groupLine(state, 'me')).toBe('Solids · 0 left');
});

test('the guide lines end at the pocket that the ball reaches, and stop at a forbidden ball', () => {
  const cue = { x: 1, y: 0.635 };
  const corner = POCKETS[5]!;
  const target = ball(1, 1.8, 0.94);
  // Hit at such an angle that it rolls to the corner.
  const way = Math.atan2(corner.y - target.y, corner.x - target.x);
  // The cue ball's centre at the moment of contact: one ball width, 0.057, behind the target on
  // the line to the corner. Aiming at the target's own centre would send it elsewhere.
  const ghost = { x: target.x - 0.057 * Math.cos(way), y: target.y - 0.057 * Math.sin(way) };
  const theta = Math.atan2(ghost.y - cue.y, ghost.x - cue.x);
  const free = guidesOf(cue, theta, [target], {});
  expect(free.pocket).toBe(5);
  expect(free.object!.to.x).toBeCloseTo(corner.x, 1);
  // The same stroke with ball 1 forbidden: the target's path and its pocket disappear, and the
  // ball is reported as blocked.
  expect(guidesOf(cue, theta, [target], { 1: true })).toMatchObject({
    object: null,
    pocket: -1,
    blocked: { id: '1' },
  });
});

test('the guide line continues from the cushion if no ball is in the way', () => {
  // Angle 0 runs straight along the table. The ball's centre stops half a ball width, 0.0285,
  // before the cushion, and the returning line is 0.35 long.
  const { object, deflection } = guidesOf({ x: 1, y: 0.635 }, 0, [], {});
  expect(object).toBeNull();
  expect(deflection!.from.x).toBeCloseTo(TABLE_W - 0.0285);
  expect(deflection!.from.x - deflection!.to.x).toBeCloseTo(0.35);
});

test('a turn starts with the cue pointing at the balls, and a pocketed cue ball on its spot', () => {
  // Balls 2 and 3 lie 0.4 to either side of y 0.6, so from there the aim is level, angle 0. Ball 4
  // is pocketed and would tilt the aim if it counted.
  const balls = [ball(0, 1, 0.5, true), ball(2, 1.5, 0.2), ball(3, 1.5, 1), ball(4, 0.1, 0.1, true)];
  expect(firstPlacement(balls)).toEqual({ x: TABLE_W / 4, y: 0.635 });
  expect(aimAtBalls({ x: 1, y: 0.6 }, balls)).toBeCloseTo(0);
  // With nothing left on the table but a pocketed cue ball there is no direction to give, so the
  // result is null.
  expect(aimAtBalls({ x: 1, y: 0.6 }, [balls[0]!])).toBeNull();
});

// A distance of 65 is full spin: -13 / 65 is -0.2, and 26 / 65 is 0.4, negated because screen y
// grows downwards. 130 is cut to 1. toEqual tells 0 from -0, so a centre touch must yield a plain
// 0.
test.each([
  [0, 0, 0, 0],
  [0, -65, 0, 1],
  [130, 0, 1, 0],
  [-13, 26, -0.2, -0.4],
])("a touch at %p, %p from the ball's centre is a spin of %p, %p", (dx, dy, x, y) => {
  expect(spinAt(dx, dy)).toEqual({ x, y });
});

test('a screen reader sets the power and strikes', async () => {
  const shoot = jest.fn(() => true);
  const state = stateWith([ball(0, 0.5, 0.6), ball(1, 1.5, 0.6)]);
  // The layout is null here, so the accessibility actions have to work before the table has been
  // measured.
  const { result } = await renderHook(() =>
    useAim({
      matchId: 'm',
      state,
      isMyTurn: true,
      isPro: false,
      layout: null,
      handPos: makeMutable<{ x: number; y: number } | null>(null),
      shoot,
      showError: () => {},
    }),
  );
  const { power, meterTouches } = result.current;
  const swipe = (actionName: string) =>
    meterTouches.onAccessibilityAction({ nativeEvent: { actionName } } as AccessibilityActionEvent);
  // Three steps up and one down leave two, and 0.2 means a step of 0.1.
  for (const name of ['increment', 'increment', 'increment', 'decrement']) swipe(name);
  expect(power.get()).toBeCloseTo(0.2);
  swipe('activate');
  // The stroke may reach shoot only after the action has returned, so the test waits for it.
  await waitFor(() => expect(shoot).toHaveBeenCalledTimes(1));
});

const finger = (identifier: number, pageX: number, pageY: number) => ({ identifier, pageX, pageY });
/** Like Android, which describes the last finger in the event itself. */
const touch = (...touches: ReturnType<typeof finger>[]) =>
  ({
    nativeEvent: { locationX: 0, locationY: 0, ...touches.at(-1), touches },
  }) as unknown as GestureResponderEvent;
/**
 * Unlike the test above it passes a measured layout, which touches on the table and meter need. A
 * test that checks the shot supplies its own mock.
 */
const renderAim = (shoot = jest.fn(() => true)) =>
  renderHook(() =>
    useAim({
      matchId: 'm',
      state: stateWith([ball(0, 0.5, 0.6), ball(1, 1.5, 0.6)]),
      isMyTurn: true,
      isPro: false,
      layout: layoutTable(360, 500),
      handPos: makeMutable<{ x: number; y: number } | null>(null),
      shoot,
      showError: () => {},
    }),
  );

test('a second finger on the screen does not change the power', async () => {
  const { result } = await renderAim();
  const { power, meterTouches } = result.current;
  meterTouches.onResponderGrant(touch(finger(0, 0, 300)));
  meterTouches.onResponderMove(touch(finger(0, 0, 330)));
  const pull = power.get();
  expect(pull).toBeGreaterThan(0);
  // The second finger is last, so its position, 300 further down, also stands in the event itself.
  // Code that read the event instead of finding the first finger by its identifier would change
  // the power.
  meterTouches.onResponderMove(touch(finger(0, 0, 330), finger(1, 0, 600)));
  expect(power.get()).toBe(pull);
});

test('one finger can pull the meter while another rests on the table', async () => {
  const shoot = jest.fn(() => true);
  const { result } = await renderAim(shoot);
  const { power, tableTouches } = result.current;
  const { w, meterTop } = layoutTable(360, 500);
  const resting = finger(0, 0, 0);
  tableTouches.onResponderGrant(touch(resting));
  // The second finger lands near the top of the meter and then moves 40 down. Both fingers reach
  // the table's handlers, as the first one made the table the responder.
  tableTouches.onResponderStart(touch(resting, finger(1, w + 30, meterTop + 20)));
  tableTouches.onResponderMove(touch(resting, finger(1, w + 30, meterTop + 60)));
  expect(power.get()).toBeGreaterThan(0);
  // The event describes finger 1, the one that pulled. The shot must go off although the resting
  // finger was never lifted.
  tableTouches.onResponderEnd(touch(finger(1, w + 30, meterTop + 60)));
  await waitFor(() => expect(shoot).toHaveBeenCalledTimes(1));
});

test('the pipes hold balls in the order in which they fell, including those of the running shot', () => {
  const balls = [ball(0, 1, 1, true), ball(1, 1, 1), ball(3, 1, 1, true), ball(8, 1, 1, true), ball(9, 1, 1)];
  // 9 and 1 are still up in the state but have fallen in the running shot, so they count. The cue
  // ball and the eight belong to neither pipe, and the lists follow the ball numbers, not the
  // order of falling.
  expect(pocketedBalls(balls, ['9', '1'])).toEqual({ solids: [1, 3], stripes: [9] });
  // Ball 3 was already in the pipe, so it stays ahead of ball 1, which has only now arrived.
  const held = inPipeOrder([3], [1, 3]);
  expect(held).toEqual([3, 1]);
  // Without a change the very same array comes back, which toBe checks by identity.
  expect(inPipeOrder(held, [1, 3])).toBe(held);
  // A ball that is no longer pocketed leaves the pipe.
  expect(inPipeOrder(held, [1])).toEqual([1]);
});

/**
 * Nothing but its id marks bot_1 as a robot here.
 */
const players = [
  { userId: 'me', displayName: 'Asha' },
  { userId: 'bot_1', displayName: 'Maximilian Roe' },
  { userId: 'rina', displayName: 'Rina' },
];
const people = peopleOf({ match: { players } as TableMatch, players, myUserId: 'me', colors: ['red'] });

test('names the players, their groups and their remaining balls', () => {
  // Of the two solids one is pocketed, which leaves one for "me".
  const state = stateWith([ball(1, 1, 1), ball(2, 1, 1, true), ball(9, 1, 1)]);
  expect(groupLine(state, 'me')).toBe('Solids · 1 left');
  // Before groups are settled the phase decides the text, and neither group has an owner.
  const open = stateWith([], { players: [{ userId: 'me' }], phase: 'break' });
  expect(groupLine(open, 'me')).toBe('Break');
  expect(groupLine({ ...open, phase: 'play' }, 'me')).toBe('Table open');
  expect(ownerOf(state, 'solids', people).owner).toBe('YOU');
  // Another player's name is cut to seven letters and put in capitals.
  expect(ownerOf(state, 'stripes', people).owner).toBe('MAXIMIL');
  expect(ownerOf(open, 'stripes', people)).toEqual({});
});

test('the banner says what to do next', () => {
  // Starts from a user's turn with nothing to place or call, so each case states only what
  // differs.
  const line = (more: object) =>
    turnLine({
      userId: 'me',
      people,
      isPlaying: false,
      mustPlace: false,
      mustCall: false,
      ...more,
    });
  expect(line({ isPlaying: true })).toBe('…');
  // Both duties are set, and placing the ball has to win.
  expect(line({ mustPlace: true, mustCall: true })).toMatch(/^BALL IN HAND/);
  expect(line({ mustCall: true })).toMatch(/^TAP A POCKET/);
  expect(line({ userId: 'rina' })).toBe("RINA'S TURN");
  expect(line({ userId: 'bot_1' })).toBe('MAXIMILIAN ROE IS AIMING…');
});
