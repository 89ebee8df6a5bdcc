const UP_TO: Record<string, string[]> = {
  shimmer: ['none', 'shimmer'],
  glow: ['none', 'shimmer', 'glow'],
  'glow/pulse': ['none', 'shimmer', 'glow', 'pulse'],
};

/** The effects that a title may have if `strongest` is the strongest one allowed. */
export const titleEffectsUpTo = (strongest = 'none'): string[] => UP_TO[strongest] ?? ['none'];
