/*
 * Checks the order and the timing of a chest opening against a fake host. `start` builds a run
 * whose responses arrive after a set delay and logs what the host is told. The tests then tap,
 * skip and move the fake clock, and compare the log with the expected moments.
 */
import type { ChestPrize, ChestTier } from '@/shared/wire/minigames';
import { MYSTERY_BOX_TIERS } from '../rules/tiers';
import { ChestRun } from './chest-run';

/**
 * Relies on the table starting with blue and then green, because the tests below give their
 * answers under these ids.
 */
const [blue, green] = MYSTERY_BOX_TIERS as [(typeof MYSTERY_BOX_TIERS)[0], (typeof MYSTERY_BOX_TIERS)[0]];
/**
 * The multiplier doubles as a label: "prize 5" in the log tells which chest paid.
 */
const prizeOf = (multiplier: number): ChestPrize => ({ isWin: true, multiplier, netPayout: multiplier });

/** Records all calls, with the milliseconds since the first tap. */
function start(answers: Partial<Record<ChestTier, [afterMs: number, prize: ChestPrize | null]>>) {
  // Must come before the first `Date.now()`, so that the start and all later times are read from
  // the same fake clock.
  jest.useFakeTimers();
  const startedAt = Date.now();
  const calls: [number, string][] = [];
  const record = (what: string) => void calls.push([Date.now() - startedAt, what]);
  const run = new ChestRun({
    async send(tier) {
      // A tier without an answer makes this line throw, which shows up in the log as "failed".
      const [ms, prize] = answers[tier]!;
      await new Promise((done) => setTimeout(done, ms));
      if (!prize) throw new Error('No chest today');
      return prize;
    },
    show: record,
    onReveal: ({ multiplier }) => record(`lid ${multiplier}`),
    onBalance: () => {},
    onPrize: ({ multiplier }) => record(`prize ${multiplier}`),
    onFail: () => record('failed'),
    reload: () => {},
  });
  return { run, calls };
}

test.each([
  ['at the matching moment of the animation', green, 50, 700, 1_800],
  ['as soon as a late response arrives', blue, 2_000, 2_000, 4_300],
])('opens the lid %s', async (_, tier, answerMs, lidMs, prizeMs) => {
  const { run, calls } = start({ [tier.id]: [answerMs, prizeOf(2)] });
  void run.open(tier);
  // A second tap is ignored.
  void run.open(tier);
  // The async version lets promise callbacks run between the timers; the run needs this, as it
  // waits for a response and then sets its next timer.
  await jest.advanceTimersByTimeAsync(9_000);
  expect(calls).toEqual([
    [0, 'opening'],
    [lidMs, 'unlocked'],
    [lidMs, 'lid 2'],
    [prizeMs, 'idle'],
    [prizeMs, 'prize 2'],
  ]);
});

test('shows a skipped prize at once and only once, while the next chest opens undisturbed', async () => {
  const { run, calls } = start({ blue: [100, prizeOf(2)], green: [100, prizeOf(5)] });
  void run.open(blue);
  await jest.advanceTimersByTimeAsync(400);
  run.skip();
  void run.open(green);
  await jest.advanceTimersByTimeAsync(9_000);
  expect(calls.filter(([, what]) => what.startsWith('prize'))).toEqual([
    [400, 'prize 2'],
    [2_200, 'prize 5'],
  ]);
  // Blue goes idle through the skip at 400. Its own run ends later but is no longer the current
  // one, so it adds no further "idle" that would cut the green animation short.
  expect(calls.filter(([, what]) => what === 'idle').map(([at]) => at)).toEqual([400, 2_200]);
});

test('still gives the prize of a chest that was skipped before the response', async () => {
  const { run, calls } = start({ green: [600, prizeOf(10)] });
  void run.open(green);
  await jest.advanceTimersByTimeAsync(200);
  run.skip();
  await jest.advanceTimersByTimeAsync(9_000);
  // There is no "unlocked", as the skip had already ended the animation when the lid was due. The
  // chest is still the current one, so the lid and a second "idle" are reported.
  expect(calls.map(([, what]) => what)).toEqual(['opening', 'idle', 'lid 10', 'idle', 'prize 10']);
});

// Green starts at 400 and takes 1_800, so it pays at 2_200. Blue gets its response at 1_500 and
// pays 2_300 later, at 3_800, although it is no longer current.
test('gives both prizes if the first chest was skipped and another one opened', async () => {
  const { run, calls } = start({ blue: [1_500, prizeOf(2)], green: [100, prizeOf(5)] });
  void run.open(blue);
  await jest.advanceTimersByTimeAsync(400);
  run.skip();
  void run.open(green);
  await jest.advanceTimersByTimeAsync(9_000);
  expect(calls.filter(([, what]) => what.startsWith('prize'))).toEqual([
    [2_200, 'prize 5'],
    [3_800, 'prize 2'],
  ]);
});

test('keeps a chest closed when the request fails', async () => {
  const { run, calls } = start({ blue: [10, null] });
  void run.open(blue);
  await jest.advanceTimersByTimeAsync(9_000);
  // The state returns to idle before the failure is reported, and neither a lid nor a prize
  // appears.
  expect(calls.map(([, what]) => what)).toEqual(['opening', 'idle', 'failed']);
});
