// Calculates the position of the running light, and where it stops. The result is the same on every phone.

interface SpinOptions {
  totalSlots?: number;
  /** Slot of the light when the spin begins. */
  initialIndex?: number;
  targetSpeedSlotsPerSec?: number;
  /** Maximum duration of the deceleration. */
  decelDurationMs?: number;
  /** Set these to start the landing from a moving light. */
  startTime?: number;
  startPosition?: number;
}

export interface SpinPosition {
  slotIndex: number;
  /** In slots. It keeps growing with every turn. */
  continuousPosition: number;
  isAtRest: boolean;
  isDecelerating: boolean;
  /** In slots per second. */
  velocity: number;
  /** Progress of the whole phase, from 0 to 1. */
  progress: number;
}

/** The light stops near the middle of the tile. */
const WITHIN_SLOT = 0.45;
const NEARLY_THERE = 0.05;
const LAST_FRAME_MS = 16;

const clamp = (value: number, low: number, high: number) => Math.min(high, Math.max(low, value));
const modulo = (value: number, count: number) => ((value % count) + count) % count;

/** Where the light is at the time `now`. Without a target, it keeps running. All times must use the same clock. */
export function computeSpinPosition(
  now: number,
  phaseStart: number,
  phaseEnd: number,
  target?: number | null,
  options: SpinOptions = {},
): SpinPosition {
  const { totalSlots = 8, initialIndex = 0, targetSpeedSlotsPerSec: speed = 13 } = options;
  const { decelDurationMs = 3_200, startTime = phaseStart, startPosition = initialIndex } = options;
  const progress = clamp((now - phaseStart) / Math.max(1, phaseEnd - phaseStart), 0, 1);
  const elapsed = now - startTime;
  const slotAt = (position: number) => modulo(Math.floor(position), totalSlots);
  if (target === undefined || target === null || target < 0) {
    const position = startPosition + Math.max(0, (speed / 1_000) * elapsed);
    const running = { isAtRest: false, isDecelerating: false, velocity: speed };
    return { slotIndex: slotAt(position), continuousPosition: position, progress, ...running };
  }

  const duration = Math.max(0, phaseEnd - startTime);
  const slot = modulo(target, totalSlots);
  const offset = modulo(slot + WITHIN_SLOT - modulo(startPosition, totalSlots), totalSlots);
  const isShort = duration <= 1_000;
  const slowingMs = isShort
    ? Math.max(1, duration)
    : Math.min(decelDurationMs, Math.max(1_000, 0.75 * duration));
  const cruisingMs = isShort ? 0 : Math.max(0, duration - slowingMs);
  const endRatio = clamp(Math.min(2.5, 0.22 * speed) / speed, 0.12, 0.35);
  /** Time that the same distance would take without decelerating. */
  const evenTime = Math.max(1, cruisingMs + ((1 + endRatio) / 2) * slowingMs);
  const turns = Math.max(0, Math.round(((speed / 1_000) * evenTime - offset) / totalSlots));
  const distance = (turns === 0 && duration > 2_500 ? 1 : turns) * totalSlots + offset;
  const landed: SpinPosition = {
    slotIndex: slot,
    continuousPosition: startPosition + distance,
    isAtRest: true,
    isDecelerating: true,
    velocity: 0,
    progress: 1,
  };
  if (duration <= 0 || now >= phaseEnd || elapsed >= duration) return landed;

  const cruiseSpeed = distance / evenTime;
  if (elapsed <= 0) {
    const waiting = { isAtRest: false, isDecelerating: false, velocity: cruiseSpeed * 1_000 };
    return { slotIndex: slotAt(startPosition), continuousPosition: startPosition, progress, ...waiting };
  }
  const sinceSlowing = Math.max(0, elapsed - cruisingMs);
  const share = Math.min(1, sinceSlowing / slowingMs);
  const lostSpeed = cruiseSpeed * (1 - endRatio) * share;
  const travelled = cruiseSpeed * elapsed - (lostSpeed * sinceSlowing) / 2;
  const position = startPosition + travelled;
  const isThere = elapsed >= duration - LAST_FRAME_MS || travelled >= distance - NEARLY_THERE;
  return {
    slotIndex: isThere ? slot : slotAt(position),
    continuousPosition: position,
    isAtRest: false,
    isDecelerating: sinceSlowing > 0,
    velocity: (cruiseSpeed - lostSpeed) * 1_000,
    progress,
  };
}

/** The wheel's winners in all skins, by the slot on which the light stops: for a combo, the first of its tiles. */
const WHEEL_WINNERS = [
  ['tomato', 'chili', 'rabbit', 'salad', 'fiesta', 'herbivores', 'herd'],
  ['cabbage', 'taco', 'panda'],
  ['corn', 'deer'],
  ['carrot', 'fries', 'sheep'],
  ['hotdog', 'fox', 'pizza', 'inferno', 'carnivores', 'hunters'],
  ['skewer', 'wolf'],
  ['ham', 'ribs', 'tiger'],
  ['steak', 'lion'],
];
const WHEEL_GAMES = ['greedy', 'hot-greedy', 'animal-rush'];
/** The tiles of the fruit game, in the order in which the light visits them. */
const FRUIT_RING = [
  'orange',
  'lemon',
  'grapes',
  'cherry',
  'gold_lucky',
  'strawberry',
  'mango',
  'watermelon',
  'apple',
  'star_lucky',
];
/** The place of each fruit in `FRUIT_RING`, by the fruit's number. */
const FRUIT_SLOTS = [0, 1, 2, 3, 8, 7, 6, 5];

const wheelSlot = (sector: number): number =>
  Number.isInteger(sector) && sector >= 0 && sector < 8 ? sector : sector === 8 ? 0 : sector === 9 ? 4 : -1;

/** The slot on which the light must stop for a winner's name or number; -1 if there is none. */
export function resolveTargetLandingIndex(game: string, result: string | number): number {
  const name = String(result).trim().toLowerCase();
  // An empty text becomes 0.
  const number = /^\d*$/.test(name) ? Number(name) : Number.NaN;
  if (game === 'fruit-slot') return FRUIT_SLOTS[number] ?? FRUIT_RING.indexOf(name);
  if (!WHEEL_GAMES.includes(game)) return -1;
  const named = WHEEL_WINNERS.findIndex((names) => names.includes(name));
  return named >= 0 ? named : wheelSlot(number);
}
