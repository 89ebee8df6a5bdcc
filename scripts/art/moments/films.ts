/** Short films that the demo users have posted: scenes in which things move. */
import { rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import sharp from 'sharp';
import { provide } from '../assets/files';
import { chance, n, svg, times } from '../draw';
import {
  at,
  circle,
  diya,
  ellipse,
  firework,
  glow,
  hills,
  line,
  palm,
  rect,
  shaded,
  shimmer,
  sky,
  skyline,
  stars,
  sun,
} from '../scenery';
import { scores } from '../sounds/clips';
import { ffmpeg, writeSound } from '../sounds/encode';

/**
 * Turns scenes that depend on a moment t into a still poster and a video with sound. Each scene
 * returns its complete SVG for one t and keeps nothing between calls, so a frame can be drawn by
 * itself. Random scenery is therefore seeded again inside each call, or it would jump from frame
 * to frame. The function shoot renders one moment for the poster, then steps through t and pipes
 * the frames to ffmpeg, which joins them with the score.
 */
const [W, H] = [960, 540];
/**
 * Sets both the number of frames drawn and the rate told to ffmpeg. The two must agree, or the
 * film would run at the wrong speed.
 */
const FPS = 24;

interface Film {
  seconds: number;
  /**
   * A key of scores, which is looked up without a check when the sound is written.
   */
  score: string;
  /** Draws a square of 512 for the moment `t`, from 0 to 1. The film shows only its middle. */
  frame: (t: number) => string;
}

/**
 * Blends two colours of the form #rrggbb channel by channel. Halfway from 00 to ff is 127.5, which
 * rounds to 128 and gives 80. The padding keeps small values at two digits.
 */
const mix = (from: string, to: string, t: number): string => {
  const part = (color: string, i: number) => Number.parseInt(color.slice(1 + i * 2, 3 + i * 2), 16);
  return `#${times(3, (i) =>
    Math.round(part(from, i) + (part(to, i) - part(from, i)) * t)
      .toString(16)
      .padStart(2, '0'),
  ).join('')}`;
};

export const films: Record<string, Film> = {
  'sunset-ferry': {
    seconds: 10,
    score: 'magic',
    frame: (t) => {
      // A fixed seed gives the same hills in each frame. The shimmer's seed instead changes 60
      // times over the film, which at 240 frames is once in four.
      const c = chance(5);
      // The sun sinks from 214 to 310. The water starts at 312 and is painted later, so it hides
      // the lower part of the disc.
      const y = 214 + t * 96;
      return (
        sky(
          mix('#3A5FC8', '#160A40', t),
          mix('#F28AA0', '#7A2A7A', t),
          mix('#FFC98A', '#FF7A4D', t),
          mix('#FFE9B0', '#FFB05A', t),
        ) +
        sun(300, y, 40) +
        hills(c, 304, 12, mix('#7A5A9A', '#2A124A', t)) +
        shaded([mix('#FFB08A', '#B84A6E', t), mix('#4A4A9A', '#140A38', t)], (f) =>
          rect(0, 312, 512, 200, 0, f),
        ) +
        shimmer(chance(9 + Math.floor(t * 60)), 300, 316, 120, '#FFE9B0') +
        at(
          40 + t * 300,
          336 + Math.sin(t * 40) * 1.5,
          `<path d="M-58 0H62L46 24H-46z" fill="#1A0A2E"/>${rect(-34, -22, 62, 22, 3, '#2A1440')}${times(5, (i) => rect(-29 + i * 12, -16, 7, 8, 1, '#FFD98A')).join('')}${line('M36 0V-40', '#1A0A2E', 2.5)}<path d="M37 -40L52 -34L37 -28z" fill="#FF7A4D"/>`,
        ) +
        times(5, (i) => {
          // The remainder sends a bird from 540, beyond the right edge, back to -20, beyond the
          // left one, so the jump is not seen.
          const [x, up] = [((t * 240 + i * 84) % 560) - 20, 150 + i * 14 + Math.sin(t * 12 + i) * 8];
          const wing = Math.sin(t * 70 + i * 2) * 5;
          return line(
            `M${n(x - 9)} ${n(up - wing)}Q${n(x - 3)} ${n(up - 3)} ${n(x)} ${n(up)}Q${n(x + 3)} ${n(up - 3)} ${n(x + 9)} ${n(up - wing)}`,
            '#2A124A',
            2,
          );
        }).join('') +
        palm(22, 420, 200, 30 + Math.sin(t * 14) * 3, '#0E0420')
      );
    },
  },
  'diwali-sky': {
    seconds: 9,
    score: 'magic',
    frame: (t) => {
      const c = chance(21);
      const bursts = times(14, (i) => {
        // These values are drawn before the early return, so a hidden rocket uses up its share of
        // random numbers and the others keep their places and colours.
        const [x, y, size, color] = [
          c.between(40, 470),
          c.between(140, 250),
          c.between(38, 74),
          c.pick(['#FFD27A', '#FF7AC8', '#7FE0FF', '#9BF0A8', '#FF8A4D']),
        ];
        // t * 9 is the time in seconds. Rocket i bursts at 0.6 * i seconds and fades over 1.3:
        // rocket 5 bursts at 3.0 and is gone at 4.3. Ages from -0.5 to 0 are the climb, which
        // takes 0.65 seconds.
        const age = (t * 9 - i * 0.6) / 1.3;
        if (age < -0.5 || age > 1) return '';
        // The climb starts at 390 when the age is -0.5 and arrives at y when it is 0, exactly
        // where the burst opens.
        if (age < 0) return line(`M${n(x)} ${n(390 - (age + 0.5) * 2 * (390 - y))}v16`, color, 2.4);
        return `<g opacity="${n(1 - age ** 2)}">${firework(chance(40 + i), x, y + age * 14, size * (0.25 + 0.75 * Math.sqrt(age)), color)}</g>`;
      });
      return (
        sky('#06041E', '#140A44', '#3A1A6E') +
        stars(chance(3), 40, 260) +
        bursts.join('') +
        skyline(chance(8), 386, 26, 90, '#0C0628', ['#FFD27A', '#FFB05A'], 0.4) +
        rect(0, 384, 512, 128, 0, '#1E0C1E') +
        times(7, (i) => {
          const flame = 0.72 + 0.05 * Math.sin(t * 90 + i * 1.7);
          return at(46 + i * 70, 398, diya(), n(flame) * 0.72);
        }).join('')
      );
    },
  },
  'monsoon-street': {
    seconds: 8,
    score: 'magic',
    frame: (t) => {
      const drops = chance(12);
      return (
        sky('#101A3A', '#2A3A6A', '#5A5A8A') +
        skyline(chance(4), 360, 90, 200, '#141A3C', ['#FFD27A', '#7FE0FF', '#FF7AC8'], 0.45) +
        shaded(['#2E3460', '#0C1028'], (f) => rect(0, 360, 512, 152, 0, f)) +
        [90, 250, 410]
          .map((x, i) =>
            glow(x, 372, 90, ['#FFD27A', '#FF7AC8', '#7FE0FF'][i]!, 0.5 + 0.08 * Math.sin(t * 30 + i)),
          )
          .join('') +
        times(70, () => {
          // Three draws per drop from the same seed give it the same column, start and speed in
          // each frame, so only t moves it.
          const [x, start, speed] = [drops.between(0, 540), drops.next(), drops.between(8, 12)];
          // Falls from 110 to 410 and starts again, 8 to 12 times per film. The shown strip ends
          // at 400, so the drop is below it when it jumps back.
          const y = 110 + ((start + t * speed) % 1) * 300;
          return line(`M${n(x)} ${n(y)}l-4 20`, '#DFF2FF', 1.3, 'opacity=".5"');
        }).join('') +
        times(16, (i) => {
          // Rings run through 11 rounds per film, each shifted by 0.37 of a round. They fade to
          // nothing as they reach full size, which hides the restart.
          const age = (t * 11 + i * 0.37) % 1;
          return ellipse(
            24 + i * 32,
            376 + (i % 4) * 8,
            3 + age * 13,
            1 + age * 4,
            'none',
            `stroke="#CFE8FF" stroke-width="1.2" opacity="${n(1 - age)}"`,
          );
        }).join('') +
        at(
          -60 + t * 620,
          356,
          circle(-30, 8, 11, '#0A0A18') +
            circle(30, 8, 11, '#0A0A18') +
            shaded(
              ['#FFD23D', '#E89A12'],
              (f) => `<path d="M-44 -34Q-40 -62 0 -62Q34 -62 40 -34z" fill="${f}"/>`,
            ) +
            shaded(['#2FB86A', '#0E6A3A'], (f) => rect(-46, -34, 92, 38, 8, f)) +
            rect(-30, -50, 26, 20, 4, '#BFE3FF') +
            rect(2, -50, 28, 20, 4, '#BFE3FF') +
            glow(54, -14, 46, '#FFF3B0', 0.8),
        )
      );
    },
  },
};

/**
 * The view box cuts out 288 of the 512 units of height, from 112 to 400. 512 by 288 has the same
 * proportions as 960 by 540, so nothing is stretched.
 */
const drawn = (film: Film, t: number) => sharp(Buffer.from(svg(W, H, film.frame(t), '0 112 512 288')));

export async function shoot(name: string, film: Film): Promise<void> {
  await provide(`moments/${name}.poster.webp`, (file) =>
    drawn(film, 0.35).webp({ quality: 80 }).toFile(file),
  );
  await provide(`moments/${name}.mp4`, async (file) => {
    // The process id keeps two runs apart. Films within one run share the name, so they have to be
    // made one after another.
    const music = join(tmpdir(), `moment-${process.pid}.wav`);
    await writeSound(music, scores[film.score]!());
    const input = ['-f', 'image2pipe', '-framerate', String(FPS), '-i', 'pipe:0', '-i', music];
    // The pixel format yuv420p is the one that players widely support, and it needs an even width
    // and height. The duration set here also ends the padded sound.
    const video = [
      '-c:v',
      'libx264',
      '-preset',
      'slow',
      '-crf',
      '25',
      '-pix_fmt',
      'yuv420p',
      '-t',
      String(film.seconds),
    ];
    // The filter apad adds silence without end to a score that is too short, and relies on -t to
    // stop it. The flag faststart puts the index at the front, so playback can start before the
    // file has fully loaded.
    const audio = [
      '-af',
      'apad',
      '-c:a',
      'aac',
      '-b:a',
      '64k',
      '-map_metadata',
      '-1',
      '-movflags',
      '+faststart',
    ];
    await ffmpeg([...input, ...video, ...audio, file], async (write) => {
      // t stays just below 1: a film of 10 seconds has 240 frames and ends at 239/240. Waiting for
      // each write keeps the frames in order.
      for (let i = 0; i < film.seconds * FPS; i++)
        await write(
          await drawn(film, i / (film.seconds * FPS))
            .jpeg({ quality: 92 })
            .toBuffer(),
        );
    });
    rmSync(music, { force: true });
  });
}
