// Sparks, petals, coins and smoke. The position of each particle depends only on the time, so any frame can
// be drawn.
import { loadModel, renderModel } from './model';
import { chance, clamp, mix, ramp } from './motion';

export interface Emitter {
  kind: 'spark' | 'trail' | 'glint' | 'petal' | 'confetti' | 'smoke' | 'coin' | 'heart' | 'star';
  count: number;
  /** The time in which particles start, in seconds. */
  from: number;
  to: number;
  /** Where they start, in widths of the stage from its middle. "model" is where the scene's first model is. */
  at?: [number, number] | 'model';
  /** How far from that place they may start. */
  spread?: number;
  /** Directions in turns: 0 is right, 0.25 is up. */
  angle?: [number, number];
  /** In widths of the stage per second. */
  speed?: [number, number];
  gravity?: number;
  /** How long a particle lasts, in seconds. */
  life?: [number, number];
  /** In hundredths of the stage's width. */
  size?: [number, number];
  colors?: string[];
  /** Whether they are behind the models. */
  behind?: boolean;
}

type Context = OffscreenCanvasRenderingContext2D;

/** The size in pixels of a model that is a particle, and from how many sides it is rendered. */
const SPRITE = 112;
const TURNS = 16;
const strips = new Map<string, OffscreenCanvas>();

/** Renders a model from all sides at a small size, for use as a particle. */
async function prepareStrip(name: string): Promise<void> {
  if (strips.has(name)) return;
  await loadModel(name);
  const strip = new OffscreenCanvas(SPRITE * TURNS, SPRITE);
  for (let i = 0; i < TURNS; i++) {
    const yaw = (i / TURNS) * Math.PI * 2;
    strip.getContext('2d')!.drawImage(renderModel(name, SPRITE, { yaw, pitch: 0.25 }), i * SPRITE, 0);
  }
  strips.set(name, strip);
}

export async function prepareParticles(emitters: Emitter[]): Promise<void> {
  for (const { kind } of emitters) if (kind === 'coin' || kind === 'heart') await prepareStrip(kind);
}

export function softSpot(context: Context, x: number, y: number, r: number, color: string, alpha: number) {
  if (alpha <= 0.003 || r <= 0) return;
  const light = context.createRadialGradient(x, y, 0, x, y, r);
  for (const [at, share] of [
    [0, 1],
    [0.2, 0.72],
    [0.45, 0.3],
    [0.7, 0.09],
    [1, 0],
  ] as const)
    light.addColorStop(at, withAlpha(color, alpha * share));
  context.fillStyle = light;
  context.fillRect(x - r, y - r, 2 * r, 2 * r);
}

/** `color` as "#rrggbb". */
export const withAlpha = (color: string, alpha: number) =>
  color +
  Math.round(clamp(alpha) * 255)
    .toString(16)
    .padStart(2, '0');

export function glint(context: Context, x: number, y: number, r: number, color: string, alpha: number) {
  softSpot(context, x, y, r * 0.8, color, alpha * 0.55);
  context.fillStyle = withAlpha('#ffffff', alpha);
  context.beginPath();
  for (let i = 0; i <= 8; i++) {
    const [a, reach] = [(i / 8) * Math.PI * 2, i % 2 ? Math.min(r * 0.11, 2.5 + r * 0.03) : r];
    context.lineTo(x + Math.cos(a) * reach, y + Math.sin(a) * reach);
  }
  context.fill();
}

function petal(context: Context, size: number, color: string, fold: number) {
  context.scale(1, Math.max(0.16, Math.abs(fold)));
  const shade = context.createLinearGradient(0, -size, 0, size);
  shade.addColorStop(0, color);
  shade.addColorStop(1, fold > 0 ? '#ffffff' : color);
  context.fillStyle = shade;
  context.beginPath();
  context.moveTo(0, size);
  context.bezierCurveTo(-size * 1.1, size * 0.2, -size * 0.7, -size, 0, -size * 0.75);
  context.bezierCurveTo(size * 0.7, -size, size * 1.1, size * 0.2, 0, size);
  context.fill();
}

/**
 * Draws the particles of an emitter at `time`. `placeAt` returns where the model was when a particle left it.
 */
export function drawParticles(
  context: Context,
  emitter: Emitter,
  seed: number,
  time: number,
  width: number,
  placeAt: (time: number) => [number, number],
) {
  const { kind, count, from, to, at = [0, 0], spread = 0, gravity = 0, colors = ['#ffe9a8'] } = emitter;
  const { angle = [0, 1], speed = [0.2, 0.6], life = [0.6, 1.2], size = [1, 2] } = emitter;
  for (let i = 0; i < count; i++) {
    const random = chance(seed * 1000 + i + 1);
    const within = ([low, high]: [number, number]) => mix(low, high, random());
    const born = mix(from, to, (i + random()) / count);
    // This particle's own values. It starts at a distance of `off` (a share of `spread`) in the direction `around`.
    const [lasts, way, fast] = [within(life), within(angle) * Math.PI * 2, within(speed)];
    const [big, spin, around, off] = [
      within(size) / 100,
      random() * 6 - 3,
      random() * 6.283,
      Math.sqrt(random()),
    ];
    const color = colors[Math.floor(random() * colors.length)]!;
    const age = time - born;
    if (age < 0 || age > lasts) continue;

    const [sx, sy] = at === 'model' ? placeAt(born) : at;
    const drag = kind === 'petal' || kind === 'smoke' || kind === 'confetti' ? 1.4 : 0.7;
    const pathAt = (seconds: number): [number, number] => {
      const reach = (fast * (1 - Math.exp(-seconds * drag))) / drag;
      const sway = kind === 'petal' || kind === 'confetti' ? 0.03 * Math.sin(seconds * 3 + spin * 4) : 0;
      return [
        (sx + Math.cos(around) * off * spread + Math.cos(way) * reach + sway) * width,
        (sy - Math.sin(around) * off * spread - Math.sin(way) * reach + 0.5 * gravity * seconds ** 2) * width,
      ];
    };
    const [x, y] = pathAt(age);
    const share = age / lasts;
    const alpha = ramp(share, 0, 0.08) * (1 - ramp(share, 0.6, 1));
    const r = big * width;

    context.save();
    if (kind === 'spark' || kind === 'trail') {
      context.globalCompositeOperation = 'lighter';
      const tail = kind === 'trail' ? 0.34 : 0.07;
      const steps = kind === 'trail' ? 9 : 3;
      context.lineCap = 'round';
      for (let step = 0; step < steps; step++) {
        const [ax, ay] = pathAt(Math.max(0, age - (tail * step) / steps));
        const [bx, by] = pathAt(Math.max(0, age - (tail * (step + 1)) / steps));
        const left = 1 - step / steps;
        context.strokeStyle = withAlpha(step ? color : '#ffffff', alpha * left * left);
        context.lineWidth = r * 0.5 * (0.35 + 0.65 * left);
        context.beginPath();
        context.moveTo(ax, ay);
        context.lineTo(bx, by);
        context.stroke();
      }
      softSpot(context, x, y, r * 2.2, color, alpha * 0.6);
    } else if (kind === 'glint' || kind === 'star') {
      context.globalCompositeOperation = 'lighter';
      const twinkle = 0.45 + 0.55 * Math.sin(age * 9 + spin * 7);
      glint(context, x, y, r * (0.5 + 0.5 * twinkle), color, alpha * (0.3 + 0.7 * twinkle));
    } else if (kind === 'smoke') {
      softSpot(context, x, y, r * (0.5 + 1.6 * Math.sqrt(share)), color, alpha * 0.5);
    } else {
      context.globalAlpha = alpha;
      context.translate(x, y);
      const strip = strips.get(kind);
      if (strip) {
        const side = Math.floor((((age * Math.abs(spin) * 0.6 + around) % 1) + 1) * TURNS) % TURNS;
        context.rotate(spin * 0.25);
        context.drawImage(strip, side * SPRITE, 0, SPRITE, SPRITE, -r, -r, 2 * r, 2 * r);
      } else {
        context.rotate(around + age * spin);
        const fold = Math.cos(age * 5 + spin * 5);
        if (kind === 'petal') petal(context, r, color, fold);
        else {
          context.fillStyle = color;
          context.scale(1, Math.max(0.12, Math.abs(fold)));
          context.fillRect(-r * 0.6, -r, r * 1.2, r * 2);
          context.fillStyle = withAlpha('#ffffff', fold > 0 ? 0.35 * fold : 0);
          context.fillRect(-r * 0.6, -r, r * 1.2, r * 2);
        }
      }
    }
    context.restore();
  }
}
