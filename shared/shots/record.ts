// The recorded motion of a shot in carrom or pool: where all discs were over time, and what was pocketed.

/** Positions are whole numbers of half millimetres. */
export const UNITS_PER_METRE = 2000;
/** Times are in frames, and may be fractions. */
export const FRAMES_PER_SECOND = 30;
export const STEPS_PER_FRAME = 8;

export interface Point {
  x: number;
  y: number;
}

export interface Keyframe {
  frameIndex: number;
  /** Keyframes share the arrays of discs that don't move. */
  positions: Record<string, readonly [x: number, y: number]>;
}

export interface ShotEvent {
  /** "foul" if the struck disc falls into a pocket, "pocket" for all others. */
  type: string;
  frameIndex: number;
  bodyAId: string;
}

export interface ShotRecord {
  keyframes: Keyframe[];
  events: ShotEvent[];
}

/** Keyframes as they are sent: only the discs that moved, and by how much. */
export interface Kfz {
  /** One for each keyframe, in simulation steps. */
  t: number[];
  ids: string[];
  /** For each keyframe a list of triples: index in `ids`, dx, dy. */
  c: number[][];
}

export function encodeKeyframes(keyframes: readonly Keyframe[]): Kfz {
  const ids: string[] = [];
  const last = new Map<string, [number, number]>();
  const c = keyframes.map(({ positions }) => {
    const moves: number[] = [];
    for (const [id, [x, y]] of Object.entries(positions)) {
      const before = last.get(id);
      if (!before) ids.push(id);
      const [dx, dy] = [x - (before?.[0] ?? 0), y - (before?.[1] ?? 0)];
      if (!before || dx !== 0 || dy !== 0) moves.push(ids.indexOf(id), dx, dy);
      last.set(id, [x, y]);
    }
    return moves;
  });
  return { t: keyframes.map(({ frameIndex }) => Math.round(frameIndex * STEPS_PER_FRAME)), ids, c };
}

function isWhole({ t, ids, c }: Kfz): boolean {
  if (!Array.isArray(t) || !Array.isArray(ids) || !Array.isArray(c) || c.length !== t.length) return false;
  return c.every(
    (moves) =>
      Array.isArray(moves) &&
      moves.length % 3 === 0 &&
      moves.every((value, i) => Number.isInteger(value) && (i % 3 !== 0 || ids[value] !== undefined)),
  );
}

/** Returns no keyframes if the record is damaged: half a motion would be worse than none. */
export function decodeKeyframes(kfz: Kfz): Keyframe[] {
  if (!isWhole(kfz)) return [];
  const running: Keyframe['positions'] = {};
  return kfz.t.map((step, i) => {
    const moves = kfz.c[i]!;
    for (let k = 0; k < moves.length; k += 3) {
      const id = kfz.ids[moves[k]!]!;
      const [x, y] = running[id] ?? [0, 0];
      running[id] = [x + moves[k + 1]!, y + moves[k + 2]!];
    }
    return { frameIndex: step / STEPS_PER_FRAME, positions: { ...running } };
  });
}

/** The motion in a result, in either format. Empty if it has none. */
export const shotFrames = ({ kfz, keyframes }: { kfz?: Kfz | null; keyframes?: Keyframe[] }): Keyframe[] =>
  kfz ? decodeKeyframes(kfz) : (keyframes ?? []);
