// Finds collisions in the record of a shot, for sounds and effects. The record may still be growing.
import { speedBefore } from './motion';
import { type Keyframe, type Point, type ShotEvent, UNITS_PER_METRE } from './record';

/** Discs touch if the gap between them is not larger than this. The margin for walls is wider. */
const TOUCH_MARGIN = 0.008;
const WALL_MARGIN = 0.013;
/** Slower impacts are not heard. In metres per second. */
const MIN_SPEED = 0.06;
const SAME_PLACE = 1e-9;
const SAME_MOMENT = 1e-6;

export interface Impact extends Point {
  /** In frames. */
  t: number;
  /** In metres per second. */
  speed: number;
  /** A disc. */
  a: string;
  /** Another disc, or the table's `wallName`. */
  b: string;
  /** From a towards b, or out of the table. */
  nx: number;
  ny: number;
}

export interface ImpactTable {
  width: number;
  height: number;
  radiusOf(id: string): number;
  pockets: readonly Point[];
  /** Discs nearer than this to the centre of a pocket no longer collide. */
  pocketReach: number;
  wallName: string;
}

export interface LiveDisc extends Point {
  id: string;
}

export interface ImpactTracker {
  /** Takes all keyframes so far and returns the new impacts. */
  push(keyframes: readonly Keyframe[]): Impact[];
}

const distance = (a: Point, b: Point): number => {
  const dx = b.x - a.x;
  const dy = b.y - a.y;
  return Math.sqrt(dx * dx + dy * dy);
};

export const touches = (a: Point, b: Point, reach: number): boolean => distance(a, b) <= reach + TOUCH_MARGIN;

export function impactBetween(t: number, a: LiveDisc, b: LiveDisc, speed: number): Impact {
  const gap = distance(a, b) || 1;
  const [dx, dy] = [b.x - a.x, b.y - a.y];
  return { t, x: a.x + dx / 2, y: a.y + dy / 2, speed, a: a.id, b: b.id, nx: dx / gap, ny: dy / gap };
}

function wallsNear({ x, y }: Point, r: number, { width, height }: ImpactTable) {
  return [
    { gap: x - r, x: 0, y, nx: -1, ny: 0 },
    { gap: width - (x + r), x: width, y, nx: 1, ny: 0 },
    { gap: y - r, x, y: 0, nx: 0, ny: -1 },
    { gap: height - (y + r), x, y: height, nx: 0, ny: 1 },
  ];
}

/** The discs that are not in a pocket, in the order of the keyframe. */
const liveDiscs = ({ positions }: Keyframe, { pockets, pocketReach }: ImpactTable): LiveDisc[] =>
  Object.entries(positions)
    .map(([id, [x, y]]) => ({ id, x: x / UNITS_PER_METRE, y: y / UNITS_PER_METRE }))
    .filter((disc) => pockets.every((pocket) => distance(pocket, disc) >= pocketReach));

export function trackImpacts(
  table: ImpactTable,
  /** Finds further impacts at the keyframe `k`, which are not new contacts. Pool uses it for the break. */
  findMore?: (
    keyframes: readonly Keyframe[],
    k: number,
    live: readonly LiveDisc[],
    found: Impact[],
  ) => Impact[],
): ImpactTracker {
  let next = 0;
  const contacts = new Set<string>();
  /** Records whether a disc touches something. Returns true if the contact has just begun. */
  const hasJustBegun = (key: string, isTouching: boolean): boolean => {
    if (!isTouching) contacts.delete(key);
    if (!isTouching || contacts.has(key)) return false;
    contacts.add(key);
    return true;
  };

  function impactsAt(keyframes: readonly Keyframe[], k: number): Impact[] {
    const found: Impact[] = [];
    const t = keyframes[k]!.frameIndex;
    const live = liveDiscs(keyframes[k]!, table);
    // Discs that touch in the first keyframe did so before the shot.
    const isHeard = (speed: number) => k > 0 && speed >= MIN_SPEED;
    live.forEach((a, i) => {
      const radius = table.radiusOf(a.id);
      for (const b of live.slice(i + 1)) {
        const key = a.id < b.id ? `${a.id}|${b.id}` : `${b.id}|${a.id}`;
        if (!hasJustBegun(key, touches(a, b, radius + table.radiusOf(b.id)))) continue;
        const speed = Math.max(speedBefore(keyframes, k, a.id), speedBefore(keyframes, k, b.id));
        if (isHeard(speed) && distance(a, b) > SAME_PLACE) found.push(impactBetween(t, a, b, speed));
      }
      wallsNear(a, radius, table).forEach(({ gap, ...place }, side) => {
        if (!hasJustBegun(`${a.id}|${table.wallName}${side}`, gap <= WALL_MARGIN)) return;
        const speed = speedBefore(keyframes, k, a.id);
        if (isHeard(speed)) found.push({ t, ...place, speed, a: a.id, b: table.wallName });
      });
    });
    return findMore ? [...found, ...findMore(keyframes, k, live, found)] : found;
  }

  return {
    push(keyframes) {
      const found: Impact[] = [];
      for (; next < keyframes.length; next++) found.push(...impactsAt(keyframes, next));
      return found;
    },
  };
}

export interface Drop {
  t: number;
  id: string;
  /** Index of the pocket in the game's list, and its centre. */
  pocket: number;
  px: number;
  py: number;
  speed: number;
}

const nearest = (pockets: readonly Point[], disc: Point): number =>
  pockets.reduce(
    (best, pocket, i) => (distance(pocket, disc) < distance(pockets[best]!, disc) ? i : best),
    0,
  );

/** Which disc falls into which pocket, and how fast. */
export function dropsOf(
  keyframes: readonly Keyframe[],
  events: readonly ShotEvent[],
  pockets: readonly Point[],
): Drop[] {
  return events.flatMap(({ type, frameIndex, bodyAId: id }) => {
    if (type !== 'pocket' && type !== 'foul') return [];
    let at = keyframes.length - 1;
    while (
      at >= 0 &&
      !(keyframes[at]!.positions[id] && keyframes[at]!.frameIndex <= frameIndex + SAME_MOMENT)
    )
      at -= 1;
    if (at < 0) at = keyframes.findIndex(({ positions }) => positions[id]);
    const place = keyframes[at]?.positions[id];
    if (!place) return [];
    const pocket = nearest(pockets, { x: place[0] / UNITS_PER_METRE, y: place[1] / UNITS_PER_METRE });
    const { x: px, y: py } = pockets[pocket]!;
    return [{ t: frameIndex, id, pocket, px, py, speed: speedBefore(keyframes, at, id) || 1 }];
  });
}
