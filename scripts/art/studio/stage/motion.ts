// Random numbers and easing, which are the same on every run.

/** Numbers from 0 to 1 that depend only on the seed. */
export function chance(seed: number): () => number {
  let state = (seed * 2654435761) >>> 0 || 1;
  const next = () => {
    state ^= state << 13;
    state ^= state >>> 17;
    state ^= state << 5;
    state >>>= 0;
    return state / 4294967296;
  };
  for (let i = 0; i < 8; i++) next();
  return next;
}

export const clamp = (value: number) => Math.max(0, Math.min(1, value));
export const mix = (a: number, b: number, share: number) => a + (b - a) * share;
/** From 0 to 1 while `value` goes from `from` to `to`, soft at both ends. */
export function ramp(value: number, from: number, to: number): number {
  const x = clamp((value - from) / (to - from));
  return x * x * (3 - 2 * x);
}

export type Ease = 'soft' | 'in' | 'out' | 'back' | 'even';

const EASES: Record<Ease, (x: number) => number> = {
  soft: (x) => x * x * (3 - 2 * x),
  in: (x) => x * x * x,
  out: (x) => 1 - (1 - x) ** 3,
  // Goes a little too far and returns.
  back: (x) => 1 + 2.6 * (x - 1) ** 3 + 1.6 * (x - 1) ** 2,
  even: (x) => x,
};

/** A keyframe: the values at the time `at`. */
export type Key<T> = T & { at: number; ease?: Ease };

/** Interpolates the values at a moment between two keys. The `ease` of a key shapes the way towards it. */
export function between<T extends Record<string, number>>(keys: Key<T>[], at: number): T {
  const next = keys.findIndex((key) => key.at > at);
  const [a, b] = next === 0 ? [keys[0]!, keys[0]!] : [keys.at(next < 0 ? -1 : next - 1)!, keys.at(next)!];
  const share = a === b ? 0 : EASES[b.ease ?? 'soft']((at - a.at) / (b.at - a.at));
  const names = Object.keys(a).filter((name) => name !== 'at' && name !== 'ease');
  return Object.fromEntries(names.map((name) => [name, mix(a[name]!, b[name] ?? a[name]!, share)])) as T;
}
