export const DRAWING_PALETTE = [
  '#000000',
  '#FFFFFF',
  '#78716C',
  '#DC2626',
  '#EA580C',
  '#FBBF24',
  '#16A34A',
  '#0D9488',
  '#2563EB',
  '#7C3AED',
  '#DB2777',
  '#78350F',
] as const;

/** Names for screen readers. */
export const COLOR_NAMES: Record<string, string> = {
  '#000000': 'Black',
  '#FFFFFF': 'White',
  '#78716C': 'Grey',
  '#DC2626': 'Red',
  '#EA580C': 'Orange',
  '#FBBF24': 'Amber',
  '#16A34A': 'Green',
  '#0D9488': 'Teal',
  '#2563EB': 'Blue',
  '#7C3AED': 'Violet',
  '#DB2777': 'Pink',
  '#78350F': 'Brown',
};

/** Line widths in layout units. */
export const BRUSH_SIZES = [2, 5, 10, 18, 30] as const;

/** In gold. 0 means a free table. */
export const STAKE_OPTIONS = [0, 10, 100, 500, 1000] as const;
