// Gifts that come across the screen: a swan, an elephant, a car of gold.
import type { Scene } from '../studio/stage/scene';
import { burst, drizzle, FESTIVE, firework, GOLD, PINK, STAGE, twinkles } from './presets';

export const paradeScenes: Record<string, Scene> = {
  gift_swan_heart_lake: {
    ...STAGE,
    score: 'magic',
    seconds: 5,
    actors: [
      {
        model: 'swan',
        alive: true,
        halo: '#ff9ecb',
        float: 0.016,
        keys: [
          { at: 0, x: 1.2, y: 0.2, size: 0.5, yaw: 0.5, pitch: 0.1 },
          { at: 1.4, x: 0, y: 0.08, size: 0.86, yaw: 0.3, ease: 'out' },
          { at: 2.8, yaw: -0.35, size: 0.9 },
          { at: 4, yaw: 0.1, size: 0.94 },
          { at: 4.85, y: -0.15, size: 1.4, alpha: 0, ease: 'in' },
        ],
      },
    ],
    rays: [{ from: 0.9, to: 4.7, colors: ['#ffb0d0', '#c8e4ff', '#ffffff'], reach: 1.25 }],
    // Rings on the water.
    waves: [
      { at: 1.2, color: '#9adfff', place: [0, 0.42] },
      { at: 2.1, color: '#ffc2da', place: [0, 0.42], reach: 1.1 },
      { at: 3, color: '#9adfff', place: [0, 0.42] },
    ],
    flashes: [{ at: 4.6, color: '#ffd8ec', reach: 1 }],
    particles: [
      {
        ...burst(1.3, PINK, 60),
        kind: 'heart',
        speed: [0.5, 1.3],
        size: [3, 7],
        life: [1.6, 2.8],
        gravity: -0.12,
        behind: true,
      },
      drizzle('petal', 44, ['#ffffff', '#ffd0e4', '#ff9ecb'], { size: [2, 4.6] }),
      twinkles(40, ['#ffffff', '#c8f0ff', '#ffd0e4'], 0.55),
    ],
  },
  gift_royal_elephant: {
    ...STAGE,
    score: 'parade',
    seconds: 5.2,
    actors: [
      {
        model: 'elephant',
        alive: true,
        halo: '#ff8a3a',
        keys: [
          { at: 0, x: -1.2, y: 0.1, size: 0.6, yaw: -0.1, pitch: 0.08 },
          { at: 1.6, x: 0, y: 0.05, size: 0.9, yaw: -0.55, ease: 'out' },
          { at: 3.2, yaw: 0.3, size: 0.94 },
          { at: 4.4, yaw: -0.2, size: 0.98 },
          { at: 5.1, size: 1.5, alpha: 0, ease: 'in' },
        ],
      },
    ],
    rays: [{ from: 1, to: 5, colors: ['#ff8a3a', '#ffd35c', '#ff5fa2'], reach: 1.3 }],
    waves: [{ at: 1.5, color: '#ffd35c', place: [0, 0.3] }],
    flashes: [{ at: 4.85, color: '#fff0b8', reach: 1.1 }],
    particles: [
      drizzle('petal', 90, ['#ff8a1e', '#ffb52e', '#ff4f7b', '#ffd35c'], { from: 0.8, size: [2.4, 5.4] }),
      ...firework(1.2, [-0.3, -0.7], GOLD),
      ...firework(2, [0.28, -0.82], ['#ff5fa2', '#ffd0ec']),
      ...firework(2.8, [-0.05, -0.9], FESTIVE),
      twinkles(30),
    ],
  },
  gift_vegas_love_gold_car: {
    ...STAGE,
    score: 'engine',
    seconds: 4.8,
    actors: [
      {
        model: 'car',
        variant: 1,
        alive: true,
        halo: '#ffb020',
        keys: [
          { at: 0, x: 1.3, y: -0.3, size: 0.4, yaw: 0.6, pitch: 0.14 },
          { at: 1.1, x: 0, y: 0, size: 0.88, yaw: -0.5, pitch: 0.22, ease: 'out' },
          { at: 3.4, yaw: -3.6, size: 0.94, pitch: 0.26 },
          { at: 4.5, x: 1.6, y: 0.5, size: 1.8, yaw: -3.9, ease: 'in' },
        ],
      },
    ],
    rays: [{ from: 0.8, to: 4.4, colors: [...GOLD, '#ff5fa2'], reach: 1.25 }],
    waves: [
      { at: 1, color: '#ffd35c', place: [0, 0.12] },
      { at: 1.2, color: '#ff5fa2', place: [0, 0.12], reach: 1.1 },
    ],
    flashes: [{ at: 1.1, color: '#ffe9a8', reach: 0.7 }],
    particles: [
      drizzle('coin', 44, [], { size: [3, 6.5], speed: [0.5, 0.9], gravity: 0.3 }),
      {
        ...burst(1.1, PINK, 44),
        kind: 'heart',
        speed: [0.5, 1.4],
        size: [2.6, 6],
        life: [1.2, 2.2],
        gravity: -0.1,
        behind: true,
      },
      burst(1.05, GOLD, 80),
      twinkles(34, ['#ffe9a8', '#ffd0e4']),
    ],
  },
};
