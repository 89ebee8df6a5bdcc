// Creates a style sheet once for each scale of the window.
import { MIN_FONT_SIZE_SP, scaledLength } from './scale';

type ScaleLength = (length: number) => number;

export function perScale<Styles>(
  build: (px: ScaleLength, font: (size: number, floor?: number) => number, scale: number) => Styles,
): (scale?: number) => Styles {
  const kept = new Map<number, Styles>();
  return (scale = 1) => {
    const key = Math.round(scale * 1000) / 1000;
    let styles = kept.get(key);
    if (!styles) {
      const px = (length: number) => scaledLength(length, scale);
      const font = (size: number, floor = MIN_FONT_SIZE_SP) => Math.max(px(size), Math.min(size, floor));
      styles = build(px, font, scale);
      kept.set(key, styles);
    }
    return styles;
  };
}
