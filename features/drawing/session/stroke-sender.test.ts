import { ApiError } from '@/lib/api/error';
import type { DrawPoint, StrokePiece } from '@/shared/wire/drawing';
import { StrokeSender } from './stroke-sender';

/** A slow network: each call of `answer` answers the oldest open request. */
function slowNetwork() {
  const sent: (StrokePiece | string)[] = [];
  const keys: string[] = [];
  const open: { resolve(): void; reject(error: Error): void }[] = [];
  const request = (what: StrokePiece | string, key: string) =>
    new Promise<void>((resolve, reject) => {
      sent.push(what);
      keys.push(key);
      open.push({ resolve, reject });
    });
  const sender = new StrokeSender({
    stroke: request,
    fill: (_, key) => request('fill', key),
    undo: (key) => request('undo', key),
    clear: (key) => request('clear', key),
  });
  const answer = async (refusal?: Error) => {
    const call = open.shift();
    if (refusal) call?.reject(refusal);
    else call?.resolve();
    await jest.advanceTimersByTimeAsync(0);
  };
  /** The requests that were sent. A piece of a stroke is ":" and its number. */
  const names = () => sent.map((what) => (typeof what === 'string' ? what : what.id.replace(/^\w+/, '')));
  return { sender, sent, keys, answer, names };
}

const point = (x: number): DrawPoint => ({ x, y: 0 });
const add = (sender: StrokeSender, x: number) => sender.addPoint(point(x), '#000000', 5, 'brush');
const xsOf = (piece: StrokePiece | string | undefined) => (piece as StrokePiece).points.map(({ x }) => x);

beforeEach(() => void jest.useFakeTimers());
afterEach(() => void jest.useRealTimers());

test('sends pieces every 90 ms, and on a slow network joins those that wait, without repeated points', async () => {
  const { sender, sent, answer, names } = slowNetwork();
  const group = add(sender, 0);
  expect(add(sender, 1)).toBeNull();
  await jest.advanceTimersByTimeAsync(89);
  expect(sent).toEqual([]);
  await jest.advanceTimersByTimeAsync(1);
  expect(sent).toMatchObject([{ id: `${group}:0`, tool: 'brush', color: '#000000', size: 5 }]);
  for (const x of [2, 3, 4]) {
    add(sender, x);
    await jest.advanceTimersByTimeAsync(90);
  }
  add(sender, 5);
  const whole = sender.end()!;
  expect(whole).toMatchObject({ id: group, type: 'stroke', seq: 0 });
  expect(whole.points.map(({ x }) => x)).toEqual([0, 1, 2, 3, 4, 5]);
  add(sender, 9);
  sender.end();
  await answer();
  await answer();
  expect(names()).toEqual([':0', ':1', ':0']);
  expect(sent.map(xsOf)).toEqual([[0, 1], [1, 2, 3, 4, 5], [9]]);
});

test('sends undo, clear and fill after the strokes before them, even if a piece was refused', async () => {
  const { sender, answer, names } = slowNetwork();
  for (const job of [
    () => sender.undo(),
    () => sender.fill({ id: 'f', x: 0, y: 0, color: '' }),
    () => sender.clear(),
  ]) {
    add(sender, 1);
    sender.end();
    job();
  }
  expect(names()).toEqual([':0']);
  await answer(new ApiError('The canvas is full.', 409));
  for (let count = 0; count < 5; count++) await answer();
  expect(names()).toEqual([':0', 'undo', ':0', 'fill', ':0', 'clear']);
});

test('resends a lost request with the same key before the next one, until the turn is over', async () => {
  const { sender, sent, keys, answer, names } = slowNetwork();
  const lost = new TypeError('Failed to fetch');
  add(sender, 1);
  sender.end();
  sender.undo();
  await answer(lost);
  await jest.advanceTimersByTimeAsync(500);
  await answer(lost);
  await jest.advanceTimersByTimeAsync(500);
  expect(names()).toEqual([':0', ':0', ':0']);
  expect(new Set(keys).size).toBe(1);
  await answer();
  expect(sent.at(-1)).toBe('undo');
  expect(new Set(keys).size).toBe(2);
  sender.drop();
  await answer(lost);
  await jest.advanceTimersByTimeAsync(5_000);
  expect(sent).toHaveLength(4);
});

test('discards everything unsent when the turn is over', async () => {
  const { sender, sent, answer } = slowNetwork();
  add(sender, 1);
  sender.end();
  add(sender, 2);
  sender.undo();
  sender.drop();
  await jest.advanceTimersByTimeAsync(500);
  await answer();
  expect(sent).toHaveLength(1);
  expect(sender.end()).toBeNull();
  expect(add(sender, 3)).not.toBeNull();
});
