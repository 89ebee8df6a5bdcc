import type { CanvasAction, CanvasSnapshot } from '@/shared/wire/drawing';
import { CanvasLog } from './canvas-log';

const piece = (id: string, seq: number): CanvasAction => ({
  type: 'stroke',
  id,
  seq,
  tool: 'brush',
  color: '#000000',
  size: 5,
  points: [{ x: seq, y: 0 }],
});
const idsOf = (log: CanvasLog) => log.actions.map(({ id }) => id);

test("ends with the server's canvas, even if events are reordered, repeated or lost", () => {
  for (let seed = 1; seed <= 200; seed++) {
    let seedState = seed;
    const random = () => {
      seedState = (seedState * 48_271) % 2_147_483_647;
      return seedState / 2_147_483_647;
    };
    const log = new CanvasLog();
    const all = Array.from({ length: 12 }, (_, index) => piece(`s${index >> 1}:${index % 2}`, index + 1));
    const arrivals = [...all, ...all.slice(3, 6)]
      .map((action) => ({ action, at: action.seq + random() * 5 }))
      .sort((a, b) => a.at - b.at)
      .filter(({ action }) => action.seq === 12 || random() > 0.15);
    // Snapshots arrive later, and contain the server's state at the time of the request.
    const answers: { at: number; snapshot: CanvasSnapshot }[] = [];
    let known = 0;
    arrivals.forEach(({ action }, step) => {
      known = Math.max(known, action.seq);
      if (!log.apply(action))
        answers.push({
          at: step + Math.floor(random() * 4),
          snapshot: { actions: all.slice(0, known), canvasSeq: known },
        });
      for (const { at, snapshot } of answers) if (at === step) log.load(snapshot);
    });
    for (const { at, snapshot } of answers) if (at >= arrivals.length) log.load(snapshot);
    expect(idsOf(log)).toEqual(all.map(({ id }) => id));
  }
});

test('undo removes all pieces of a stroke, and later events continue after it', () => {
  const log = new CanvasLog();
  for (const action of [piece('a:0', 1), piece('b:0', 2), piece('b:1', 3)]) log.apply(action);
  expect(log.undo('b:1', 4)).toBe(true);
  expect(idsOf(log)).toEqual(['a:0']);
  expect(log.apply(piece('c:0', 5))).toBe(true);
  // Events 6 and 7 are missing.
  expect(log.undo(undefined, 8)).toBe(false);
  expect(idsOf(log)).toEqual(['a:0']);
  // After a clear, the numbers go on from the one that it brings, even if that is lower.
  log.clear(2);
  expect(log.apply(piece('d:0', 3))).toBe(true);
  expect(idsOf(log)).toEqual(['d:0']);
});

test('keeps what the artist has drawn since pressing Clear', () => {
  const log = new CanvasLog();
  // The server sends no event for this, because the canvas is empty.
  log.clearOwn();
  log.addOwn(piece('old', 0));
  log.apply(piece('old:0', 1));
  log.clearOwn();
  log.addOwn(piece('new', 0));
  log.clear(2);
  log.apply(piece('new:0', 3));
  expect(idsOf(log)).toEqual(['new']);
  // The server repeats the event. What was drawn on another phone since then must be loaded again.
  expect(log.clear(2)).toBe(false);
  expect(idsOf(log)).toEqual(['new']);
  // The artist has cleared the canvas on another phone.
  log.clear(4);
  expect(idsOf(log)).toEqual([]);
});

test("keeps the artist's own strokes whole, before and after a snapshot", () => {
  const log = new CanvasLog();
  log.addOwn(piece('mine', 0));
  log.apply(piece('mine:0', 1));
  log.apply(piece('mine:1', 2));
  expect(idsOf(log)).toEqual(['mine']);
  log.addOwn(piece('gone', 0));
  log.addOwn(piece('unsent', 0));
  // The artist has undone this stroke.
  log.actions = log.actions.filter(({ id }) => id !== 'gone');
  const actions = [piece('old:0', 1), piece('mine:0', 2), piece('mine:1', 3), piece('gone:0', 4)];
  log.load({ actions, canvasSeq: 4 });
  expect(idsOf(log)).toEqual(['old:0', 'mine', 'unsent']);
});
