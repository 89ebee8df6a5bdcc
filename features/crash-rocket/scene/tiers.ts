/*
 * Picks a colour for a multiplier from a table of limits, with separate tables for past bursts and
 * the live number.
 */
import { hues } from '@/ui/theme';

type Tier = readonly [below: number, color: string];

/**
 * The first match wins, so limits must ascend. They're exclusive: a live 1.99 is sky, but 2 is
 * green.
 */
const colorOf = (tiers: readonly Tier[], highest: string, multiplier: number): string =>
  tiers.find(([below]) => multiplier < below)?.[1] ?? highest;

/** Colour of a past burst. */
export const burstColor = (multiplier: number): string =>
  colorOf(
    [
      [1.5, hues.red[500]],
      [5, hues.sky[400]],
      [10, hues.green[500]],
    ],
    hues.amber[400],
    multiplier,
  );

/** Colour of the rising multiplier. */
export const liveColor = (multiplier: number): string =>
  colorOf(
    [
      [2, hues.sky[400]],
      [5, hues.green[500]],
      [10, hues.amber[500]],
      [25, hues.purple[500]],
    ],
    hues.red[500],
    multiplier,
  );
