// Rooms and games are designed for a width of 511 points. These functions scale their sizes to the window's width.
// Most other screens use plain points.
import { Dimensions, useWindowDimensions } from 'react-native';

export const REFERENCE_WIDTH = 511;
export const REFERENCE_HEIGHT = 1136;
export const MIN_SCALE = 0.65;
export const MAX_SCALE = 1.25;
export const MIN_FONT_SIZE_SP = 11;
export const MIN_TOUCH_TARGET_DP = 44;

export interface HitSlop {
  top: number;
  bottom: number;
  left: number;
  right: number;
}

export interface Scale {
  scale: number;
  width: number;
  height: number;
  /** The window is as wide as the design. */
  isReference: boolean;
  s: (length: number) => number;
  fs: (size: number, floor?: number) => number;
  touchTarget: (size: number, floor?: number) => number;
  hitSlopFor: typeof hitSlopFor;
}

const isNumber = (value: unknown): value is number => typeof value === 'number' && !Number.isNaN(value);

/** The scale for a window of this width, within limits. */
export function scaleFor(width: number | undefined, reference: number, least: number, most: number): number {
  if (!isNumber(width) || width <= 0) return 1;
  return Math.min(most, Math.max(least, width / reference));
}

export function scaledLength(length: number, scale: number): number {
  if (!isNumber(length)) return 0;
  return scale === 1 ? length : Math.round(length * scale);
}

/** The minimum applies only to scaled sizes. At scale 1, every size stays as designed. */
export function scaledWithFloor(size: number, scale: number, floor: number): number {
  if (!isNumber(size)) return floor;
  return scale === 1 ? size : Math.max(Math.round(size * scale), floor);
}

export function windowWidth(): number | undefined {
  try {
    return Dimensions.get('window').width;
  } catch {
    return undefined;
  }
}

export const getScale = (width: number | undefined = windowWidth()): number =>
  scaleFor(width, REFERENCE_WIDTH, MIN_SCALE, MAX_SCALE);

/** Scales a length, and rounds it to whole points. */
export const s = (length: number, width?: number): number => scaledLength(length, getScale(width));

/** Scales a font size, but keeps it legible on small phones. */
export const fs = (size: number, width?: number, floor = MIN_FONT_SIZE_SP): number =>
  scaledWithFloor(size, getScale(width), floor);

/** Scales the size of a control, but keeps it easy to hit on small phones. */
export const touchTarget = (size: number, width?: number, floor = MIN_TOUCH_TARGET_DP): number =>
  scaledWithFloor(size, getScale(width), floor);

/** How far the touch area of a small control must reach beyond it. */
export function hitSlopFor(size: number, target = MIN_TOUCH_TARGET_DP): HitSlop {
  const reach = isNumber(size) && size < target ? Math.ceil((target - size) / 2) : 0;
  return { top: reach, bottom: reach, left: reach, right: reach };
}

/** The scale of the current window. Rerenders when that changes. */
export function useScale(): Scale {
  const window = useWindowDimensions();
  const known = window?.width > 0;
  const width = known ? window.width : REFERENCE_WIDTH;
  return {
    scale: getScale(width),
    width,
    height: known ? window.height : REFERENCE_HEIGHT,
    isReference: Math.abs(width - REFERENCE_WIDTH) < 1,
    s: (length) => s(length, width),
    fs: (size, floor) => fs(size, width, floor),
    touchTarget: (size, floor) => touchTarget(size, width, floor),
    hitSlopFor,
  };
}
