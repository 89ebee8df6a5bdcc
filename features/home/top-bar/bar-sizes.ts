const LARGEST_FONT_SCALE = 1.3;

export const barSizes = {
  normal: { text: 20, tabGap: 14, circle: 36, icon: 17, box: { width: 46, height: 41 }, buttonGap: 8 },
  small: { text: 16, tabGap: 14, circle: 32, icon: 15, box: { width: 40, height: 36 }, buttonGap: 8 },
  extraSmall: { text: 13.5, tabGap: 8, circle: 30, icon: 13, box: { width: 36, height: 32 }, buttonGap: 4 },
} as const;

/** Large text is treated like a narrower window, because either leaves less room for the rest. */
export function barSizeFor(width: number, fontScale: number): keyof typeof barSizes {
  if (width < 340 || width / Math.min(fontScale, LARGEST_FONT_SCALE) < 330) return 'extraSmall';
  return width < 375 ? 'small' : 'normal';
}
