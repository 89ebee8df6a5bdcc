/** The mark, on a grid of 100: a speech bubble, and in it a voice that hangs like party lights and spells a T. */
export const LOGO_BUBBLE =
  'M50 11C27.5 11 9.5 26.8 9.5 46.5c0 10.8 5.4 20.4 13.9 26.9.2 5.6-2 10.7-5.7 14.5-1.4 1.5-.3 3.9 1.7 3.7 8.3-.7 15.6-3.7 21.3-8.3 3 .5 6.1.7 9.3.7 22.5 0 40.5-16.3 40.5-37S72.5 11 50 11z';

export const LOGO_BARS = [
  { x: 20, height: 11 },
  { x: 32.5, height: 19 },
  { x: 45, height: 49 },
  { x: 57.5, height: 19 },
  { x: 70, height: 11 },
].map((bar) => ({ ...bar, y: 23, width: 10, radius: 5 }));

export const LOGO_NIGHT = ['#7B3FF2', '#3B1585', '#190A3D'] as const;
export const LOGO_GLASS = ['#B78CFF', '#7A3FF0', '#4A17A8'] as const;
export const LOGO_GOLD = ['#FFF3C4', '#FFC93C', '#F58F1E'] as const;
