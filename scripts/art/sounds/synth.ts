// Instruments for the application's sounds. A clip is a list of samples; clips are laid over each other.
import { chance } from '../studio/stage/motion';

export const RATE = 44_100;
const TAU = Math.PI * 2;

export type Clip = Float32Array;
/** A value that stays or that changes with the seconds. */
export type Curve = number | ((seconds: number) => number);

const at = (curve: Curve, seconds: number) => (typeof curve === 'number' ? curve : curve(seconds));

export const silence = (seconds: number): Clip => new Float32Array(Math.ceil(seconds * RATE));

/** A curve of straight lines through [seconds, value] points. */
export const line =
  (...points: [number, number][]) =>
  (seconds: number): number => {
    const next = points.findIndex(([time]) => time > seconds);
    if (next === 0) return points[0]![1];
    if (next < 0) return points.at(-1)![1];
    const [[t0, v0], [t1, v1]] = [points[next - 1]!, points[next]!];
    return v0 + ((v1 - v0) * (seconds - t0)) / (t1 - t0);
  };

/** A curve that rises quickly, then fades away. */
export const strike =
  (attack: number, decay: number) =>
  (seconds: number): number =>
    seconds < attack ? seconds / attack : Math.exp(-(seconds - attack) / decay);

/** A curve that rises to 1, stays there, and falls before the end. */
export const held = (seconds: number, attack = 0.02, release = 0.08) =>
  line([0, 0], [attack, 1], [Math.max(attack, seconds - release), 1], [seconds, 0]);

export function render(seconds: number, sample: (seconds: number, index: number) => number): Clip {
  return silence(seconds).map((_, i) => sample(i / RATE, i));
}

/** A tone with overtones; `overtones` gives the strength of each. */
export function tone(seconds: number, pitch: Curve, loudness: Curve, overtones: number[] = [1]): Clip {
  let phase = 0;
  return render(seconds, (t) => {
    phase += at(pitch, t) / RATE;
    let sum = 0;
    for (let k = 0; k < overtones.length; k++) sum += overtones[k]! * Math.sin(TAU * phase * (k + 1));
    return sum * at(loudness, t);
  });
}

/** The overtones of a sawtooth, which brass and strings are made of. */
export const saw = (count: number, softness = 1) =>
  Array.from({ length: count }, (_, k) => 0.5 / (k + 1) ** softness);

/** A metallic sound, whose partials are not multiples of each other. */
export function bell(seconds: number, pitch: number, decay: number, partials = [1, 2.76, 5.4, 8.93]): Clip {
  return render(seconds, (t) =>
    partials.reduce(
      (sum, partial, k) =>
        sum + (Math.sin(TAU * pitch * partial * t) * Math.exp((-t * (1 + k * 0.9)) / decay)) / (k + 1.4),
      0,
    ),
  );
}

/** Noise between two frequencies. */
export function hiss(seconds: number, low: Curve, high: Curve, loudness: Curve, seed = 1): Clip {
  const random = chance(seed);
  let [a, b, c, d] = [0, 0, 0, 0];
  return render(seconds, (t) => {
    const white = random() * 2 - 1;
    const [up, down] = [1 - Math.exp((-TAU * at(high, t)) / RATE), 1 - Math.exp((-TAU * at(low, t)) / RATE)];
    a += up * (white - a);
    b += up * (a - b);
    c += down * (b - c);
    d += down * (c - d);
    return (b - c - (c - d) * 0.5) * 2.4 * at(loudness, t);
  });
}

/** The three frequencies that the mouth amplifies in a vowel. */
export type Vowel = [number, number, number];
export const VOWELS = {
  a: [800, 1200, 2700],
  e: [500, 1900, 2550],
  i: [290, 2250, 3000],
  o: [450, 800, 2600],
  u: [320, 800, 2250],
  uh: [620, 1150, 2450],
  l: [350, 1050, 2800],
} satisfies Record<string, Vowel>;

/** A sung or spoken voice: overtones lifted where mouth and throat resound. */
export function voice(
  seconds: number,
  pitch: Curve,
  loudness: Curve,
  mouth: (seconds: number) => Vowel,
  { breath = 0.02, seed = 1, size = 1 } = {},
): Clip {
  const random = chance(seed);
  const wobble = random() * TAU;
  const gains: number[] = [];
  let phase = 0;
  return render(seconds, (t, i) => {
    const f0 = at(pitch, t) * (1 + 0.012 * Math.sin(TAU * 5.4 * t + wobble));
    if (i % 96 === 0) {
      const formants = mouth(t);
      for (let k = 1; k <= 40; k++) {
        const f = k * f0;
        const lift = formants.reduce((sum, center, n) => {
          const width = 60 + center * 0.06;
          return sum + 1 / (n + 1) / (1 + ((f - center * size) / width) ** 2);
        }, 0.012);
        gains[k] = f < 9000 ? lift / k ** 0.35 : 0;
      }
    }
    phase += f0 / RATE;
    let sum = 0;
    for (let k = 1; k <= 40; k++) if (gains[k]) sum += gains[k]! * Math.sin(TAU * phase * k + k * k * 0.3);
    return (sum + (random() * 2 - 1) * breath) * at(loudness, t);
  });
}

export const steady = (vowel: Vowel) => (): Vowel => vowel;
/** A mouth that passes through vowels at given times. */
export const saying =
  (...points: [number, Vowel][]) =>
  (t: number): Vowel =>
    [0, 1, 2].map((n) =>
      line(...points.map(([time, vowel]) => [time, vowel[n]!] as [number, number]))(t),
    ) as Vowel;

/** Lays clips over each other. Each starts after some seconds, and has a loudness of 1 unless another is given. */
export function layers(seconds: number, ...parts: [start: number, clip: Clip, loudness?: number][]): Clip {
  const whole = silence(seconds);
  for (const [start, clip, loudness = 1] of parts) {
    const offset = Math.round(start * RATE);
    for (let i = 0; i < clip.length && i + offset < whole.length; i++)
      if (i + offset >= 0) whole[i + offset]! += clip[i]! * loudness;
  }
  return whole;
}

/** Adds the echo of a hall, so that clips do not sound artificial. */
export function hall(clip: Clip, share = 0.25, length = 0.75): Clip {
  const wet = new Float32Array(clip.length);
  for (const [delay, seed] of [
    [1557, 1],
    [1617, 2],
    [1491, 3],
    [1422, 4],
    [1277, 5],
    [1356, 6],
  ] as const) {
    const delayed = new Float32Array(delay);
    let low = 0;
    for (let i = 0; i < clip.length; i++) {
      const echo = delayed[i % delay]!;
      low += 0.55 * (echo - low);
      delayed[i % delay] = clip[i]! + low * (0.72 + 0.2 * length);
      wet[i]! += echo * (seed % 2 ? 1 : -1);
    }
  }
  return clip.map((dry, i) => dry * (1 - share * 0.4) + wet[i]! * share * 0.22);
}

/** Brings a clip to the loudness of all others and lets it end softly. */
export function master(clip: Clip, peak = 0.82): Clip {
  const loudest = clip.reduce((most, sample) => Math.max(most, Math.abs(sample)), 1e-6);
  const fade = Math.min(clip.length * 0.12, RATE * 0.12);
  return clip.map((sample, i) => {
    const level = Math.tanh((sample / loudest) * 1.35) / Math.tanh(1.35);
    return level * peak * Math.min(1, (clip.length - i) / fade);
  });
}

/** The pitch of a note, counted in half tones from the A of 440 Hz. */
export const note = (halfTones: number) => 440 * 2 ** (halfTones / 12);
