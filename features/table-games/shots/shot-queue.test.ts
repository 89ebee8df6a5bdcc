/*
 * Drives ShotQueue through a fake host and a fake clock, so that animations, responses and
 * timeouts happen in a fixed order without real waiting. `setUp` builds the queue, gives it a
 * running match at sequence number 1 and records what the host was asked to do. A test then feeds
 * in inputs, results, cancellations or states and lets time pass before it checks the board. The
 * clock advances only in `pass`, so no delayed task runs until a test awaits it. One test near the
 * end replaces the hand-written orders with seeded random ones, played against a small model of
 * the server.
 */
import { ApiError } from '@/lib/api/error';
import type { ShotSimulation } from '@/shared/shots/simulation';
import type { ShotAnswer, ShotState } from '@/shared/wire/table-games';
import {
  type Outcome,
  type Replay,
  type ShotHost,
  type ShotInput,
  ShotQueue,
  type Stroke,
} from './shot-queue';

type Answer = ShotAnswer<ShotState, Stroke>;

/**
 * Length of a fake animation. It is shorter than the queue's 5 s wait for a result and its 10 s
 * lock, so neither can run out during a single shot.
 */
const SHOT_MS = 3_000;
const TURN_MS = 60_000;
const IS_RUNNING = true;

/** A fake clock that runs its tasks in the order of their time. */
function fakeClock() {
  let now = 0;
  let tasks: { due: number; run: () => void }[] = [];
  const after = (ms: number, run: () => void) => {
    const task = { due: now + ms, run };
    tasks.push(task);
    return () => {
      tasks = tasks.filter((one) => one !== task);
    };
  };
  return {
    now: () => now,
    after,
    /** Lets promises settle between tasks. */
    async pass(ms: number) {
      const end = now + ms;
      for (;;) {
        // A response passes through several awaits and a `finally` inside the queue. These must
        // settle before the next task is picked, because they may add or cancel tasks.
        for (let i = 0; i < 6; i++) await Promise.resolve();
        // On a tie, the task added first wins, as with `setTimeout`.
        const next = tasks.reduce<(typeof tasks)[0] | null>((a, b) => (a && a.due <= b.due ? a : b), null);
        // A task due exactly at `end` still runs, so `pass(SHOT_MS)` includes the end of an
        // animation and `pass(SHOT_MS - 1)` doesn't.
        if (!next || next.due > end) break;
        tasks = tasks.filter((one) => one !== next);
        // The clock moves before the task runs, so that delays started inside it count from its
        // own time and not from the start of `pass`.
        now = next.due;
        next.run();
      }
      now = end;
    },
  };
}

/** Each stroke in these tests has its own angle, which identifies its motion. */
const motionOf = ({ angle }: Stroke) => [
  { frameIndex: 0, positions: { ball: [angle, 0] as [number, number] } },
];
const stateOf = (expectedSeq: number, more: object = {}): ShotState => ({
  expectedSeq,
  players: [{ userId: 'me' }, { userId: 'other' }],
  currentTurnIndex: 0,
  ...more,
});
/**
 * `seq` belongs to the state before the shot, so the state in the answer has `seq + 1`.
 */
const resultOf = (seq: number, stroke: Stroke, userId: string, more: Partial<Answer> = {}): Answer => ({
  state: stateOf(seq + 1),
  events: [],
  rulings: [],
  input: stroke,
  shooterUserId: userId,
  keyframes: motionOf(stroke),
  ...more,
});

function setUp(more: Partial<ShotHost<ShotState, Stroke>> = {}) {
  const clock = fakeClock();
  const playedAngles: number[] = [];
  const outcomes: Outcome<ShotState>[] = [];
  const errors: unknown[] = [];
  let end = () => {};
  const host: ShotHost<ShotState, Stroke> = {
    userId: () => 'me',
    isAutoPlaying: () => false,
    simulate: (_, stroke) =>
      ({ keyframes: motionOf(stroke), events: [], advance: () => true }) as unknown as ShotSimulation,
    play({ keyframes }: Replay, onDone) {
      // A new animation cancels the pending `onDone` of the one before, as only one can be on the
      // board.
      end();
      // `motionOf` stores the angle as the ball's x position, so the list shows which strokes were
      // animated and in which order.
      playedAngles.push(keyframes[0]!.positions.ball![0]);
      end = clock.after(SHOT_MS, onDone);
    },
    follow: jest.fn(),
    stop: () => end(),
    // By default no response ever arrives. Results then come only from events, and the lock on
    // shooting needs another way to end.
    send: () => new Promise(() => {}),
    reload: jest.fn(async () => {}),
    onPlayers: () => {},
    onOutcome: (outcome) => void outcomes.push(outcome),
    onError: (error) => void errors.push(error),
    now: clock.now,
    after: clock.after,
    ...more,
  };
  const shots = new ShotQueue(host);
  // Without a match and a shown state, `shoot` would return false.
  shots.follow('match', stateOf(1), IS_RUNNING);
  const shown = () => shots.getView().shown?.expectedSeq;
  return { shots, clock, host, playedAngles, outcomes, errors, shown };
}

const input = (seq: number, angle: number, userId = 'other'): ShotInput<Stroke> => ({
  seq,
  angle,
  power: 0.5,
  userId,
});
const stroke = (angle: number): Stroke => ({ angle, power: 0.5 });

test('plays the user’s shot at once, and applies its result only once', async () => {
  const { shots, clock, host, playedAngles, outcomes, shown } = setUp({
    send: async () => resultOf(1, stroke(7), 'me'),
  });
  expect(shots.shoot(stroke(7))).toBe(true);
  expect(shots.shoot(stroke(8))).toBe(false);
  expect(shots.getView().isPlaying).toBe(true);
  // The input of the user's own shot is ignored. The result is stored first, so the later response
  // doesn't replace it and `follow` is called just once.
  shots.onInput(input(1, 7, 'me'));
  shots.onResult(resultOf(1, stroke(7), 'me'));
  await clock.pass(SHOT_MS - 1);
  expect(shown()).toBe(1);
  await clock.pass(2);
  // The board is at 2 by now, so a result that leads to state 2 counts as known and is dropped.
  shots.onResult(resultOf(1, stroke(7), 'me'));
  await clock.pass(20_000);
  expect([shown(), playedAngles, outcomes.length]).toEqual([2, [7], 1]);
  expect(host.follow).toHaveBeenCalledTimes(1);
});

test('plays a refused shot to its end, then reloads the match, without an error for an outdated sequence number', async () => {
  for (const [code, errorCount] of [
    ['INVALID_SEQ', 0],
    ['NOT_YOUR_TURN', 1],
  ] as const) {
    const send = async () => Promise.reject(new ApiError('No', 409, code));
    const { shots, clock, host, errors, shown } = setUp({ send });
    shots.shoot(stroke(7));
    // The refusal has already arrived here, but the shot is only marked as failed until its
    // animation ends.
    await clock.pass(SHOT_MS - 1);
    expect(host.reload).not.toHaveBeenCalled();
    await clock.pass(2);
    expect([shots.getView().isPlaying, shown(), errors.length]).toEqual([false, 1, errorCount]);
    expect(host.reload).toHaveBeenCalledTimes(1);
  }
});

test.each<[string, (shots: ShotQueue<ShotState, Stroke>) => void, number]>([
  ['its result has arrived', (shots) => shots.onResult(resultOf(1, stroke(7), 'me')), 0],
  ['a newer state has arrived', (shots) => shots.follow('match', stateOf(2), IS_RUNNING), 0],
  ['nothing has arrived', () => {}, 1],
])('reports a lost response only if the outcome is unknown: %s', async (_, happen, errorCount) => {
  const send = async () => Promise.reject(new ApiError('', 0, 'TIMEOUT'));
  const { shots, clock, errors } = setUp({ send });
  shots.shoot(stroke(7));
  // Runs before the rejection is handled, since that takes a microtask. State 2 is what the shot
  // itself leads to, so it proves the shot was made without stopping the animation.
  happen(shots);
  await clock.pass(SHOT_MS);
  expect(errors).toHaveLength(errorCount);
});

test('does not send a shot whose simulation fails', () => {
  const send = jest.fn();
  const simulate = () => {
    throw new Error('Broken');
  };
  const { shots, errors } = setUp({ send, simulate });
  expect(shots.shoot(stroke(7))).toBe(false);
  expect([shots.getView().isPlaying, send.mock.calls.length, errors.length]).toEqual([false, 0, 1]);
});

test('shows a shot that replaces a cancelled one, with its result', async () => {
  const { shots, clock, playedAngles, shown } = setUp();
  shots.onInput(input(1, 7));
  await clock.pass(500);
  shots.onCancelled(1);
  expect(shots.getView().isPlaying).toBe(false);
  // Has the same sequence number as the cancelled shot but another angle, so it isn't mistaken for
  // the one already animated.
  shots.onInput(input(1, 8));
  shots.onResult(resultOf(1, stroke(8), 'other'));
  // A repeated cancellation must not hit the replacement, which is protected by having a result.
  shots.onCancelled(1);
  await clock.pass(SHOT_MS + 1);
  expect([playedAngles, shown()]).toEqual([[7, 8], 2]);
});

test('does not replay a shot when its result arrives late', async () => {
  const { shots, clock, host, playedAngles, shown } = setUp();
  shots.onInput(input(1, 7));
  // The animation ends at 3,000 ms and the queue gives up 5,000 ms later, so the reload happens at
  // 8,000 ms.
  await clock.pass(SHOT_MS + 5_001);
  expect(host.reload).toHaveBeenCalledTimes(1);
  shots.onResult(resultOf(1, stroke(7), 'other'));
  expect([playedAngles, shown()]).toEqual([[7], 2]);
});

test('queues shots during a shot, and keeps a newer state when the shot ends', async () => {
  const { shots, clock, playedAngles, shown } = setUp();
  shots.onInput(input(1, 7));
  shots.onInput(input(2, 8));
  // The results arrive in the wrong order and are matched to the playing and the queued shot by
  // sequence number.
  shots.onResult(resultOf(2, stroke(8), 'other'));
  shots.onResult(resultOf(1, stroke(7), 'other'));
  await clock.pass(SHOT_MS + 1);
  expect([playedAngles, shown()]).toEqual([[7, 8], 2]);
  const newest = stateOf(3, { currentTurnIndex: 1 });
  // State 3 is the one that the playing shot leads to, so it waits for the end of the animation.
  // The result's own state 3 must not replace it then.
  shots.follow('match', newest, IS_RUNNING);
  expect(shown()).toBe(2);
  await clock.pass(SHOT_MS + 1);
  expect(shots.getView()).toEqual({ shown: newest, isPlaying: false });
});

test('shows the latest state at once if several shots were missed in the background', async () => {
  const { shots, clock, playedAngles } = setUp();
  for (const seq of [1, 2, 3]) shots.onResult(resultOf(seq, stroke(seq), 'other'));
  const newest = stateOf(4);
  // The playing shot leads to state 2. State 4 is beyond it, so the animation stops and the queued
  // shots for 3 and 4 are discarded.
  shots.follow('match', newest, IS_RUNNING);
  expect(shots.getView()).toEqual({ shown: newest, isPlaying: false });
  await clock.pass(20_000);
  expect(playedAngles).toEqual([1]);
});

test('a new match stops the running shot and ignores late responses', async () => {
  let answer: (result: Answer) => void = () => {};
  const { shots, clock, shown, outcomes } = setUp({
    send: () => new Promise((resolve) => (answer = resolve)),
  });
  shots.shoot(stroke(7));
  shots.onInput(input(2, 8));
  shots.follow('next match', stateOf(1, { currentTurnIndex: 1 }), IS_RUNNING);
  // This answer holds state 2 of the old match, which would look newer than state 1 of the new one
  // if sequence numbers alone decided.
  answer(resultOf(1, stroke(7), 'me'));
  await clock.pass(20_000);
  expect([shown(), outcomes.length, shots.getView().isPlaying]).toEqual([1, 0, false]);
});

test('plays no shot after the window was closed', async () => {
  let answer: (result: Answer) => void = () => {};
  const { shots, clock, playedAngles, outcomes } = setUp({
    send: () => new Promise((resolve) => (answer = resolve)),
  });
  shots.shoot(stroke(7));
  shots.close();
  shots.follow('match', stateOf(1), !IS_RUNNING);
  answer(resultOf(1, stroke(7), 'me'));
  await clock.pass(20_000);
  expect([playedAngles, outcomes.length]).toEqual([[7], 0]);
});

test('lets the user shoot again once the result is known, even if the response is still missing', async () => {
  const { shots, clock } = setUp();
  shots.shoot(stroke(7));
  shots.onResult(resultOf(1, stroke(7), 'me'));
  // Well below the 10 s timeout of the lock, so it is the result that ends the lock.
  await clock.pass(SHOT_MS + 1);
  expect(shots.shoot(stroke(8))).toBe(true);
});

test('reloads once if a turn has expired without any event', async () => {
  const { shots, clock, host } = setUp();
  const state = stateOf(1, { turnExpiresAt: new Date(10_000).toISOString() });
  shots.follow('match', state, IS_RUNNING);
  // The turn ends at 10,000 ms and the queue waits another 4,000, so the reload is due at 14,000.
  await clock.pass(13_999);
  expect(host.reload).not.toHaveBeenCalled();
  await clock.pass(60_000);
  // A new object with the same turn end must not start the wait again.
  shots.follow('match', { ...state }, IS_RUNNING);
  await clock.pass(60_000);
  expect(host.reload).toHaveBeenCalledTimes(1);
});

test('with events in random order, the board ends with the newest state and shows each shot once', async () => {
  for (let seed = 1; seed <= 400; seed++) {
    let value = seed * 7_919;
    const random = () => {
      // The product stays below 2^53, so it is exact and a seed repeats the same run.
      value = (value * 48_271) % 2_147_483_647;
      return value / 2_147_483_647;
    };
    const accepted = new Set<number>();
    let state = stateOf(1, { turnExpiresAt: TURN_MS });
    let angle = 0;
    // The cube makes short delays common and long ones rare: 0.5 gives 1,125 ms, while values near
    // 1 give almost 9 s, longer than the wait for a result.
    const jitter = () => random() ** 3 * 9_000;

    const { shots, clock, playedAngles } = setUp({
      async send(_, { expectedSeq, ...own }) {
        if (expectedSeq !== state.expectedSeq) throw new ApiError('Out of sequence', 409, 'INVALID_SEQ');
        // The shot is accepted before the response can get lost, so a failed request may still
        // have changed the state.
        const answer = accept(own, 'me');
        const isLost = random() < 0.2;
        await new Promise<void>((resolve) => clock.after(jitter(), resolve));
        if (isLost) throw new Error('The connection broke');
        return answer;
      },
      reload: () =>
        new Promise<void>((resolve) => {
          // Taken when the request is made, so it may be outdated on arrival. The queue has to
          // ignore it then.
          const held = state;
          clock.after(jitter(), () => {
            shots.follow('match', held, IS_RUNNING);
            resolve();
          });
        }),
    });
    /** Delivers an event late, twice or never, as two sockets may do. */
    const deliver = (run: () => void) => {
      // The two draws are independent: about 7% of events never arrive, 66% arrive once and 27%
      // twice.
      if (random() < 0.9) clock.after(jitter(), run);
      if (random() < 0.3) clock.after(jitter(), run);
    };
    function accept(own: Stroke, userId: string): Answer {
      accepted.add(own.angle);
      const seq = state.expectedSeq;
      state = stateOf(seq + 1, { turnExpiresAt: clock.now() + TURN_MS });
      // Some results lack keyframes, which makes the queue simulate the shot from its input.
      const result = resultOf(seq, own, userId, { state, ...(random() < 0.3 && { keyframes: undefined }) });
      deliver(() => shots.onInput({ ...own, seq, userId }));
      deliver(() => shots.onResult(result));
      return result;
    }

    shots.follow('match', state, IS_RUNNING);
    for (let turn = 0; turn < 8; turn++) {
      const next = stroke(++angle);
      const seq = state.expectedSeq;
      if (random() < 0.4) shots.shoot(next);
      else if (random() < 0.3) {
        // The server state stays as it is, so the next accepted shot reuses this sequence number.
        // The cancellation may also come before the input, or not at all.
        deliver(() => shots.onInput({ ...next, seq, userId: 'other' }));
        deliver(() => shots.onCancelled(seq));
      } else accept(next, 'other');
      await clock.pass(random() * 6_000);
    }
    // Long enough to recover if the last events were all lost: 60 s for the turn, 4 s of silence
    // and up to 9 s for the reload.
    await clock.pass(2 * TURN_MS);
    // Strokes that the server never accepted are left out, so only accepted ones must not repeat.
    const playedTwice = playedAngles.filter((one, i) => accepted.has(one) && playedAngles.indexOf(one) !== i);
    expect({
      seed,
      twice: playedTwice,
      shown: shots.getView().shown?.expectedSeq,
      isPlaying: shots.getView().isPlaying,
    }).toEqual({
      seed,
      twice: [],
      shown: state.expectedSeq,
      isPlaying: false,
    });
  }
});

test('a response without a state changes nothing on the board, and the match is loaded again', async () => {
  const { shots, clock, host, errors, shown } = setUp({ send: async () => ({}) as Answer });
  shots.shoot(stroke(1));
  await clock.pass(SHOT_MS);
  expect(shown()).toBe(1);
  // The missing state raises no error. The queue gives up 5 s after the animation and reloads.
  await clock.pass(10_000);
  expect(host.reload).toHaveBeenCalledTimes(1);
  expect(errors).toEqual([]);
});
