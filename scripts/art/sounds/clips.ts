// The application's sounds. Keys are their paths below "sounds/", without the ending.
import { chance } from '../studio/stage/motion';
import {
  bell,
  type Clip,
  hall,
  held,
  hiss,
  layers,
  line,
  note,
  render,
  saw,
  saying,
  silence,
  steady,
  strike,
  tone,
  VOWELS,
  type Vowel,
  voice,
} from './synth';

/**
 * These single letters are taken for the whole module. Callbacks here call their index n or k,
 * because an index named i would hide the vowel i.
 */
const { a, e, i, o, u, uh, l } = VOWELS;
const TAU = Math.PI * 2;

/**
 * The index starts at 0, and a count of 0 gives an empty list. Callers that use the index as a
 * seed mostly add 1 or more.
 */
const times = <T>(count: number, make: (index: number) => T): T[] =>
  Array.from({ length: count }, (_, n) => make(n));

/** One pair of hands. */
const clap = (seed: number) =>
  hiss(0.06, 700 + (seed % 7) * 130, 2400 + (seed % 5) * 500, strike(0.001, 0.011), seed);

/** `density` claps a second. */
function claps(seconds: number, density: (t: number) => number, seed = 3): Clip {
  // The seed decides when each clap falls, whose it is and how loud. The hands themselves do not
  // depend on it, so two calls with different seeds still share the same 24 pairs.
  const random = chance(seed);
  // Made once and reused, since the applause below places roughly 600 claps. The remainders by 7
  // and 5 in clap repeat together only after 35 seeds, so these 24 all differ in their band of
  // noise.
  const hands = times(24, (n) => clap(n + 1));
  const parts: [number, Clip, number][] = [];
  // The random factor lies between 0.4 and 1.6 and averages 1, which makes the mean gap one part
  // in density: at 260 claps a second, about 1.5 to 6.2 milliseconds. The density must stay above
  // zero for the whole length, as a negative one would send t backwards.
  for (let t = 0; t < seconds; t += (0.4 + random() * 1.2) / density(t))
    parts.push([t, hands[Math.floor(random() * hands.length)]!, 0.25 + random() * 0.75]);
  return layers(seconds, ...parts);
}

/** Many people who call the same vowels. */
function crowd(
  seconds: number,
  people: number,
  pitch: (t: number) => number,
  mouth: (t: number) => Vowel,
  loud = held(seconds, 0.3, 0.6),
) {
  // The seed comes from the number of people, so crowds of equal size have the same members. The
  // sounds ooo, crowd_roar and boo all use 14 and differ in pitch, vowels and length.
  const random = chance(people * 7);
  return layers(
    seconds,
    ...times(people, (n): [number, Clip, number] => {
      // A factor for the pitch from 0.72 to 1.47, a delay of up to 0.16 seconds and a size of
      // mouth. At a pitch of 330 the voices spread from about 238 to 485, which is what makes them
      // a crowd and not one loud singer.
      const [high, late, size] = [0.72 + random() * 0.75, random() * 0.16, 0.9 + random() * 0.22];
      // A late voice is shortened by its delay so that it ends with the rest. Its curves for
      // pitch, loudness and vowel count from its own start, so it also trails the others on the
      // way.
      return [
        late,
        voice(seconds - late, (t) => pitch(t) * high, loud, mouth, { seed: n + 1, size, breath: 0.12 }),
        0.5 + random() * 0.5,
      ];
    }),
  );
}

/**
 * The pitch is a function of time, so a steady note is passed as () => note(n). The vibrato sways
 * it 5.5 times a second by half a percent, or 2 either way at 400.
 */
const brass = (seconds: number, pitch: (t: number) => number, bright = 9) =>
  tone(
    seconds,
    (t) => pitch(t) * (1 + 0.005 * Math.sin(TAU * 5.5 * t)),
    held(seconds, 0.03, 0.09),
    saw(bright, 0.85),
  );

/**
 * The notes enter 0.02 seconds apart, like strings that are strummed; the fourth comes in at 0.06.
 */
const chord = (seconds: number, notes: number[], decay: number) =>
  layers(
    seconds,
    ...notes.map((n, k): [number, Clip, number] => [
      k * 0.02,
      bell(seconds, note(n), decay, [1, 2, 3.01, 4.1]),
      0.7,
    ]),
  );

/** Bells that climb: something good happened. */
const arpeggio = (seconds: number, notes: number[], step: number, decay = 0.4) =>
  hall(
    layers(
      seconds,
      ...notes.map((n, k): [number, Clip] => [
        k * step,
        bell(seconds - k * step, note(n), decay, [1, 2.01, 3.9]),
      ]),
    ),
    0.35,
  );

/**
 * The pitch starts at 2.6 times its value and drops fast, which gives the blow its punch: 52
 * begins near 135 and is down to about 63 after 0.05 seconds. The length follows the decay, so a
 * decay of 0.35 makes a clip of 2.1 seconds.
 */
const thump = (pitch: number, decay: number) =>
  tone(decay * 6, (t) => pitch * (1 + 1.6 * Math.exp(-t * 40)), strike(0.004, decay), [1, 0.25]);

/**
 * Both edges of the noise band move. For 0.24 seconds from 400 to 3000, the lower edge climbs from
 * 400 to 1700, while the upper goes from 800 to 3400 at about 0.17 and sinks to about 2900. The
 * loudness is zero at both ends. Keep t within the length: past it the sine turns negative and the
 * power of 1.5 gives NaN.
 */
const whoosh = (seconds: number, low: number, high: number, seed = 5) =>
  hiss(
    seconds,
    (t) => low + (high - low) * (t / seconds) ** 2 * 0.5,
    (t) => low * 2 + (high - low) * Math.sin((t / seconds) * Math.PI * 0.7),
    (t) => Math.sin((t / seconds) * Math.PI) ** 1.5,
    seed,
  );

/**
 * One person's laugh as a list of parts, to be spread into layers beside the others. Each "ha"
 * fades by 0.05, so the beats must stay below 17, where the loudness would reach zero.
 */
const laugh = (pitch: number, start: number, beats: number, seed: number): [number, Clip, number][] =>
  times(beats, (n) => {
    // Between 0.135 and 0.159 seconds a beat, by the seed, so that people who laugh together do
    // not fall into step.
    const speed = 0.135 + 0.012 * (seed % 3);
    // Sinks over the laugh from 1.18 times the pitch towards 0.88: with 390 and 7 beats, from
    // about 460 to 360.
    const high = pitch * (1.18 - (0.3 * n) / beats);
    // Seeds are 20 apart from person to person, so the beats of two people do not share one. Odd
    // seeds laugh on e, even ones on a.
    return [
      start + n * speed,
      voice(
        0.11,
        line([0, high * 1.06], [0.11, high * 0.9]),
        strike(0.015, 0.045),
        steady(seed % 2 ? e : a),
        { seed: seed * 20 + n, breath: 0.35, size: 1.12 },
      ),
      0.8 - n * 0.05,
    ];
  });

/**
 * The values are functions, so no sound is computed until its entry is called. The names get their
 * "soundboard/" prefix in clips at the end.
 */
const soundboard: Record<string, () => Clip> = {
  air_horn: () => {
    // Three horns that slide up into their notes in the first 0.05 seconds, however long the
    // blast. The steps 3.9 and 7.05 are slightly off whole numbers, so the horns rub against each
    // other.
    const horn = (seconds: number) =>
      layers(
        seconds,
        ...[0, 3.9, 7.05].map((n): [number, Clip] => [
          0,
          tone(
            seconds,
            line([0, note(n - 1.2)], [0.05, note(n)], [seconds, note(n - 0.15)]),
            held(seconds, 0.012, 0.05),
            saw(14, 0.7),
          ),
        ]),
      );
    return hall(layers(2.24, [0, horn(0.16)], [0.2, horn(0.16)], [0.4, horn(0.16)], [0.62, horn(1.35)]), 0.2);
  },
  ooo: () =>
    hall(
      crowd(2.42, 14, line([0, 190], [0.9, 330], [1.5, 300], [2.4, 210]), saying([0, u], [1, o], [2.4, u])),
      0.35,
    ),
  victory_fanfare: () => {
    // All notes of one call start together, so each call is a chord of the fanfare and its place
    // in time is set below.
    const play = (seconds: number, notes: number[]) =>
      layers(seconds, ...notes.map((n): [number, Clip] => [0, brass(seconds, () => note(n))]));
    return hall(
      layers(
        2.92,
        [0, play(0.15, [-5, -9])],
        [0.18, play(0.15, [-5, -9])],
        [0.36, play(0.15, [-5, -9])],
        [0.54, play(0.42, [0, -5, -9])],
        [1, play(0.24, [-2, -5])],
        [1.28, play(1.3, [3, 0, -5, -9])],
        [1.28, hiss(1.5, 4000, 12000, strike(0.005, 0.5)), 0.5],
      ),
      0.35,
    );
  },
  drumroll: () => {
    const hits: [number, Clip, number][] = [];
    // Gives 22 hits, the last at 0.714, just before the closing beat at 0.74. Each lasts 0.09
    // seconds, longer than the gap of 0.034, so they melt into a roll that swells from 0.35 to
    // nearly 1.
    for (let t = 0, n = 0; t < 0.72; t += 0.034, n++)
      hits.push([t, hiss(0.09, 350, 5500, strike(0.001, 0.028), n + 1), 0.35 + 0.65 * (t / 0.72)]);
    return hall(
      layers(
        0.93,
        ...hits,
        [0.74, thump(95, 0.07), 1.3],
        [0.74, hiss(0.19, 3000, 12000, strike(0.002, 0.09), 60), 1.1],
      ),
      0.15,
    );
  },
  // The two bells lie 1.6 apart, at 96 and 97.6, so their lowest tones drift in and out of step
  // about 1.6 times a second. That is the slow throb of the metal.
  gong: () =>
    hall(
      layers(
        1.42,
        [0, bell(1.42, 96, 1.1, [1, 1.48, 2.07, 2.74, 3.76, 4.9, 6.3]), 1.4],
        [0, bell(1.42, 97.6, 1, [1, 1.51, 2.09, 2.71, 3.8])],
        [0, hiss(1.42, 300, 2400, line([0, 0.5], [0.25, 0.35], [1.4, 0]), 4), 0.5],
      ),
      0.4,
    ),
  crickets: () => {
    // The slow sine opens the high one 33 times a second. Math.max cuts its negative half before
    // the square, which would otherwise turn it positive and double the pulses. In 0.24 seconds
    // that makes about 8.
    const chirp = render(
      0.24,
      (t) => Math.sin(TAU * 4350 * t) * Math.max(0, Math.sin(TAU * 33 * t)) ** 2 * held(0.24, 0.03, 0.06)(t),
    );
    const other = render(
      0.2,
      (t) => Math.sin(TAU * 4900 * t) * Math.max(0, Math.sin(TAU * 38 * t)) ** 2 * held(0.2, 0.03, 0.06)(t),
    );
    // The two insects repeat at 0.58 and 0.71 seconds, so they wander against each other and start
    // together just once, at 1.84.
    return hall(
      layers(
        3,
        ...times(5, (n): [number, Clip, number] => [0.1 + n * 0.58, chirp, 0.9]),
        ...times(4, (n): [number, Clip, number] => [0.42 + n * 0.71, other, 0.35]),
      ),
      0.15,
    );
  },
  ding: () => hall(bell(1.44, note(15), 0.55, [1, 2.01, 3.02, 5.3]), 0.25),
  applause: () => hall(claps(3, line([0, 60], [0.5, 260], [2, 240], [3, 50])), 0.3),
  crowd_roar: () =>
    hall(
      layers(
        3,
        [0, crowd(3, 14, line([0, 200], [0.7, 330], [3, 260]), steady(a)), 1],
        [0, hiss(3, 500, 2800, held(3, 0.4, 1), 8), 0.9],
        [0, claps(3, () => 170, 9), 0.8],
      ),
      0.35,
    ),
  // The five come in one by one. The last starts at 1.75 and gives its final beat at about 2.7,
  // inside the 3 seconds.
  group_giggling: () =>
    hall(
      layers(
        3,
        ...laugh(390, 0, 7, 1),
        ...laugh(300, 0.25, 8, 2),
        ...laugh(460, 0.7, 6, 3),
        ...laugh(350, 1.3, 8, 4),
        ...laugh(420, 1.75, 7, 5),
      ),
      0.25,
    ),
  lose_trumpet: () => {
    // The mouth that opens from u to a and closes again makes the "wah". A fall bends the last 40
    // percent of the note down; the final one sinks from -5 to -6.5.
    const wah = (seconds: number, n: number, fall = 0) =>
      voice(
        seconds,
        line([0, note(n)], [seconds * 0.6, note(n)], [seconds, note(n - fall)]),
        held(seconds, 0.02, 0.05),
        saying([0, u], [seconds * 0.35, a], [seconds, u]),
        { breath: 0.01, size: 0.8 },
      );
    return hall(
      layers(1.11, [0, wah(0.2, -2)], [0.22, wah(0.2, -3)], [0.44, wah(0.2, -4)], [0.66, wah(0.44, -5, 1.5)]),
      0.2,
    );
  },
  screaming_chicken: () => {
    // The pitch arches from 0.75 to 1.25 times the given value and back, so 760 runs from 570 up
    // to 950. The fast tremble of 3 percent makes it shrill.
    const scream = (seconds: number, high: number, seed: number) =>
      voice(
        seconds,
        (t) => high * (0.75 + 0.5 * Math.sin((t / seconds) * Math.PI)) * (1 + 0.03 * Math.sin(TAU * 21 * t)),
        held(seconds, 0.03, 0.12),
        saying([0, o], [seconds * 0.3, a], [seconds, e]),
        { seed, breath: 0.15, size: 1.35 },
      );
    return hall(
      layers(
        3,
        [0, scream(0.28, 560, 1)],
        [0.36, scream(0.24, 600, 2)],
        [0.68, scream(1.2, 760, 3), 1.1],
        [2.05, scream(0.24, 600, 4)],
        [2.36, scream(0.5, 660, 5)],
      ),
      0.15,
    );
  },
  // Each beat is a low thump and, 0.26 seconds later, a higher and softer one: 0, 0.26, 0.88 and
  // 1.14. There is no hall, so it stays close and dry.
  heartbeat: () =>
    layers(
      1.8,
      ...times(2, (n): [number, Clip, number] => [n * 0.88, thump(52, 0.07), 1]),
      ...times(2, (n): [number, Clip, number] => [n * 0.88 + 0.26, thump(62, 0.055), 0.7]),
    ),
  // The steps -21 and -20 lie side by side and grate, which carries the tension. Their loudness
  // dies away while it trembles between 0.6 and 1, 11 times a second.
  suspense_hit: () =>
    hall(
      layers(
        3,
        [0, thump(42, 0.35), 1.5],
        [0, hiss(0.5, 80, 900, strike(0.002, 0.12), 3), 1],
        ...[-21, -20, -15, -9].map((n): [number, Clip, number] => [
          0.02,
          tone(2.8, note(n), (t) => strike(0.01, 0.9)(t) * (0.8 + 0.2 * Math.sin(TAU * 11 * t)), saw(9, 1)),
          0.42,
        ]),
      ),
      0.55,
      1,
    ),
  whistle: () => {
    const blow = (seconds: number, pitch: (t: number) => number) =>
      layers(
        seconds,
        [0, tone(seconds, pitch, held(seconds, 0.04, 0.08), [1, 0.08])],
        [0, hiss(seconds, 1500, 4500, held(seconds, 0.03, 0.08), 4), 0.14],
      );
    return hall(
      layers(
        2.32,
        [0.05, blow(0.55, line([0, 900], [0.45, 2300], [0.55, 2350]))],
        [0.78, blow(1, line([0, 1500], [0.25, 2250], [1, 750]))],
      ),
      0.3,
    );
  },
  i_love_you: () => {
    // The notes are steps above high, so the same tune can be sung at any height. It uses seed,
    // seed + 1 and seed + 2, so another singer needs a seed at least three away.
    const sung = (high: number, seed: number) =>
      layers(
        2,
        [0, voice(0.5, note(high + 4), held(0.5, 0.05, 0.1), saying([0, a], [0.2, a], [0.42, i]), { seed })],
        [
          0.48,
          voice(
            0.5,
            note(high + 7),
            held(0.5, 0.05, 0.07),
            saying([0, l], [0.07, l], [0.15, uh], [0.4, uh], [0.48, u]),
            { seed: seed + 1 },
          ),
        ],
        [0.94, hiss(0.09, 1500, 5000, held(0.09), 3), 0.1],
        [
          1,
          voice(
            0.95,
            line([0, note(high + 5)], [0.12, note(high + 4)], [0.95, note(high + 4)]),
            held(0.95, 0.05, 0.4),
            saying([0, i], [0.14, i], [0.3, u], [0.95, u]),
            { seed: seed + 2 },
          ),
        ],
      );
    // The second singer is twelve steps lower, softer and 0.01 seconds late, which thickens the
    // voice. The chord changes at 1, together with the last word.
    return hall(
      layers(
        2,
        [0, sung(-5, 1)],
        [0.01, sung(-17, 9), 0.45],
        [0, chord(2, [-5, -1, 2], 0.7), 0.16],
        [1, chord(1, [-5, -1, 7], 0.7), 0.16],
      ),
      0.45,
    );
  },
  kiss: () => {
    // The noise swells as the lips draw in, and the pop comes at 0.115, just before the noise ends
    // at 0.12. This one clip is placed three times below, so a change here alters every kiss.
    const smack = layers(
      0.3,
      [0, hiss(0.12, 900, (t) => 2500 + t * 28000, line([0, 0], [0.1, 0.45], [0.12, 0]), 2)],
      [0.115, hiss(0.05, 1200, 6000, strike(0.0008, 0.009), 3), 2],
      [0.115, tone(0.09, line([0, 700], [0.05, 1500]), strike(0.001, 0.014)), 1],
    );
    return hall(
      layers(
        3,
        [0.1, smack],
        [0.75, smack, 0.85],
        [1.4, smack],
        [1.75, arpeggio(1.2, [7, 11, 14], 0.09), 0.3],
      ),
      0.2,
    );
  },
  boo: () =>
    hall(crowd(2.11, 14, line([0, 210], [0.4, 200], [2.1, 130]), saying([0, l], [0.12, u], [2, u])), 0.3),
  cry: () => {
    const sob = (seconds: number, high: number, seed: number) =>
      voice(
        seconds,
        line([0, high * 0.8], [seconds * 0.3, high], [seconds, high * 0.7]),
        held(seconds, 0.08, 0.2),
        saying([0, e], [seconds * 0.3, a], [seconds, uh]),
        { seed, size: 1.25, breath: 0.06 },
      );
    // One sniff for both gaps: it fills 1.02 to 1.18 and 2 to 2.16, between sobs that end at 0.95
    // and 1.95 and begin again at 1.25 and 2.2.
    const sniff = hiss(0.16, 1500, 5000, held(0.16, 0.1, 0.03), 4);
    return hall(
      layers(
        3,
        [0, sob(0.95, 470, 1)],
        [1.02, sniff, 0.4],
        [1.25, sob(0.7, 500, 2)],
        [2, sniff, 0.4],
        [2.2, sob(0.78, 450, 3)],
      ),
      0.2,
    );
  },
};

/**
 * These keys are already whole paths and go into clips unchanged, unlike those of the soundboard.
 */
const others: Record<string, () => Clip> = {
  ting: () => hall(bell(0.9, note(19), 0.3, [1, 2.4, 4.1]), 0.2),
  rocket_launch: () =>
    hall(
      layers(
        3.4,
        [
          0,
          hiss(
            3.4,
            50,
            line([0, 300], [0.8, 1400], [3.4, 3800]),
            line([0, 0], [0.5, 1], [1.9, 0.85], [3.4, 0]),
            3,
          ),
          1.5,
        ],
        [0.3, tone(3, line([0, 55], [3, 190]), line([0, 0], [0.6, 0.5], [3, 0]), saw(7, 1)), 0.5],
        [0.1, thump(45, 0.3), 1],
        [2, arpeggio(1.4, [3, 7, 10, 15, 19], 0.08), 0.5],
      ),
      0.35,
    ),
  // The arpeggio brings its own hall, so none is put around the whole; the chord under it stays
  // dry.
  reward_super_prize: () =>
    layers(
      2.4,
      [0, arpeggio(2.4, [-9, -5, -2, 3, 7, 10, 15], 0.09, 0.6)],
      [0.6, chord(1.8, [3, 7, 10, 15], 0.8), 0.5],
    ),
  // The bells go down 0.22 seconds apart, so the fourth and lowest falls at 0.66, exactly where
  // the chord and the thump land.
  ludo_lose: () =>
    layers(
      1.9,
      [0, arpeggio(1.9, [7, 3, 0, -5], 0.22, 0.6)],
      [0.66, chord(1.2, [-12, -9, -5], 0.6), 0.45],
      [0.66, thump(46, 0.3), 0.5],
    ),
  'prank_emotes/bomb': () =>
    hall(
      layers(
        1.5,
        [0, thump(48, 0.25), 1.6],
        [0, hiss(1.4, 60, line([0, 5000], [1.2, 300]), strike(0.003, 0.3), 2), 1.4],
      ),
      0.3,
    ),
  'prank_emotes/rose': () => arpeggio(1.3, [3, 7, 10, 14], 0.1),
  'prank_emotes/screaming_chicken': () => soundboard.screaming_chicken!(),
  'prank_emotes/slipper': () =>
    layers(
      0.5,
      [0, whoosh(0.24, 400, 3000), 0.6],
      [0.24, hiss(0.1, 500, 3500, strike(0.001, 0.02), 2), 2],
      [0.24, thump(170, 0.03), 1],
    ),
  'prank_emotes/tomato': () =>
    layers(
      0.7,
      [0, whoosh(0.24, 400, 2600), 0.5],
      [0.24, hiss(0.3, 150, line([0, 2600], [0.25, 500]), strike(0.002, 0.06), 7), 2.2],
      [0.25, thump(110, 0.04), 1],
    ),
  'prank_emotes/like': () => arpeggio(0.8, [7, 14], 0.1),
  'prank_emotes/cool': () =>
    hall(
      layers(
        1.1,
        ...[-5, -2, 0].map((n, k): [number, Clip] => [
          k * 0.12,
          tone(0.6, note(n - 12), strike(0.005, 0.2), saw(6, 1.3)),
        ]),
      ),
      0.3,
    ),
  'prank_emotes/get_angry': () =>
    hall(
      layers(1, [
        0,
        voice(0.9, line([0, 130], [0.9, 95]), held(0.9, 0.05, 0.3), steady(uh), { breath: 0.3, size: 0.85 }),
      ]),
      0.2,
    ),
  'prank_emotes/cactus': () =>
    hall(
      layers(
        1.5,
        ...[-9, -5, -2, 3, -2].map((n, k): [number, Clip] => [
          k * 0.16,
          tone(0.5, note(n), strike(0.003, 0.12), saw(8, 1.2)),
        ]),
      ),
      0.2,
    ),
  'games/greedy/greedy_win': () => arpeggio(1.5, [-2, 2, 5, 10, 14], 0.09),
  'games/animal_rush/lucky_pro_win': () => arpeggio(1.6, [0, 4, 7, 12, 16, 19], 0.08),
  'games/lucky_fruit/lucky_fruit_win': () => arpeggio(1.5, [3, 10, 7, 15], 0.12),
  'games/slot/slot_win': () =>
    layers(
      1.8,
      [0, arpeggio(1.8, [7, 7, 14, 7, 14, 19], 0.1)],
      ...times(14, (n): [number, Clip, number] => [
        0.3 + n * 0.07,
        bell(0.3, note(19 + (n % 4) * 2), 0.07),
        0.3,
      ]),
    ),
};

/** The music of full-screen effects. */
export const scores: Record<string, () => Clip> = {
  magic: () =>
    hall(
      layers(
        5,
        [0, whoosh(1.1, 300, 5000), 0.5],
        [0.8, arpeggio(3, [-5, 0, 4, 7, 12, 16, 19], 0.1, 0.7), 0.8],
        [1, chord(3.4, [-5, -1, 2, 7], 1.5), 0.45],
        [3, arpeggio(2, [19, 16, 24], 0.16, 0.5), 0.35],
        [4.3, whoosh(0.7, 600, 7000, 9), 0.3],
      ),
      0.4,
    ),
  // The sine lifts the pitch from 62 to 132 at the middle and lets it sink. From 3.4 on the last
  // term adds 60 a second, which outweighs the fall and ends at 134: the engine pulls away with
  // the second whoosh.
  engine: () =>
    hall(
      layers(
        4.6,
        [
          0,
          tone(
            4.6,
            (t) => 62 + 70 * Math.sin((t / 4.6) * Math.PI) + 60 * Math.max(0, t - 3.4),
            line([0, 0.3], [1, 0.9], [2.2, 0.4], [3.4, 0.5], [4.3, 1], [4.6, 0]),
            saw(14, 0.8),
          ),
          0.5,
        ],
        [0.7, whoosh(0.9, 500, 4000), 0.6],
        [3.6, whoosh(1, 400, 5000, 8), 0.9],
        [1, arpeggio(2, [0, 7, 12], 0.1), 0.35],
      ),
      0.25,
    ),
  // Every start yields a rocket of four parts: a whistle that climbs for 0.8 seconds, a bang with
  // noise at 0.9 and a crackle at 1.1. The last starts at 2.9 and is over at 4.8, so later starts
  // need a longer clip.
  fireworks: () =>
    hall(
      layers(
        5.2,
        ...[0, 0.9, 1.2, 1.7, 2, 2.9].flatMap((start, n): [number, Clip, number][] => [
          [start, tone(0.8, line([0, 700], [0.8, 1900 + n * 90]), line([0, 0], [0.3, 0.3], [0.8, 0])), 0.14],
          [start + 0.9, thump(58 + n * 5, 0.13), 1],
          [start + 0.9, hiss(1, 700, 7000, strike(0.002, 0.16), n + 2), 0.7],
          [start + 1.1, claps(0.8, line([0, 160], [0.8, 20]), n + 4), 0.3],
        ]),
      ),
      0.4,
    ),
  // Reuses the launch from above, 0.6 seconds late. It lasts 3.4 seconds and so ends at 4; a
  // longer launch needs more than these 4.2.
  rocket: () => layers(4.2, [0.6, others.rocket_launch!()]),
  parade: () => {
    // One bar of half a second: a low beat, then two higher taps at 0.25 and 0.375. Eight bars
    // fill the 4 seconds.
    const drum = (start: number): [number, Clip, number][] => [
      [start, thump(88, 0.09), 1],
      [start + 0.25, thump(170, 0.03), 0.6],
      [start + 0.375, thump(170, 0.03), 0.6],
    ];
    return hall(
      layers(
        4,
        ...times(8, (n) => drum(n * 0.5)).flat(),
        ...[0, 3, 5, 7, 5, 3, 7].map((n, k): [number, Clip, number] => [
          0.5 + k * 0.45,
          brass(0.4, () => note(n), 6),
          0.3,
        ]),
        [0, silence(4)],
      ),
      0.3,
    );
  },
};

/**
 * The scores are exported on their own and are not in this list. If a key ever stood in both
 * spreads, the one from others would win, as it comes last.
 */
export const clips: Record<string, () => Clip> = {
  ...Object.fromEntries(Object.entries(soundboard).map(([id, make]) => [`soundboard/${id}`, make])),
  ...others,
};
