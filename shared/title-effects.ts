const UP_TO: Record<string, string[]> = {
  shimmer: ['none', 'shimmer'],
  glow: ['none', 'shimmer', 'glow'],
  'glow/pulse': ['none', 'shimmer', 'glow', 'pulse'],
};

/** What a title may do when this is the strongest effect allowed. */
export const titleEffectsUpTo = (strongest = 'none'): string[] => UP_TO[strongest] ?? ['none'];
