export const TITLE_GRADIENT_PRESETS: [name: string, color1: string, color2: string][] = [
  ['Gold Fire', '#F59E0B', '#EF4444'],
  ['Royal Purple', '#8B5CF6', '#EC4899'],
  ['Cyan Ice', '#06B6D4', '#3B82F6'],
  ['Emerald', '#10B981', '#059669'],
  ['Rose Gold', '#FB7185', '#FBBF24'],
  ['Cyber Neon', '#00F5D4', '#7B2CBF'],
  ['Platinum', '#E2E8F0', '#94A3B8'],
  ['Ruby', '#E11D48', '#9F1239'],
];

/** An empty colour means the default one. */
export const NAME_COLOR_PRESETS: [name: string, color: string][] = [
  ['Default', ''],
  ['Gold', '#FFD700'],
  ['Rose', '#FF4D8D'],
  ['Cyan', '#22D3EE'],
  ['Lime', '#A3E635'],
  ['Violet', '#A78BFA'],
  ['Orange', '#FB923C'],
  ['Sky', '#60A5FA'],
];

export const EFFECTS: [label: string, effect: string][] = [
  ['None', 'none'],
  ['Glow', 'glow'],
  ['Shimmer', 'shimmer'],
  ['Pulse', 'pulse'],
];

/** `name` is a translation key of the `profile` namespace, `track` the rank that a user needs for the frame. */
export const FRAMES = [
  { id: 'crystal_fire_palace', name: 'vipCustomFrame', track: 'VIP 3+' },
  { id: 'pink_crystal_royal', name: 'svipCustomFrame', track: 'SVIP 5+' },
] as const;

export const MAX_PLAQUE_LETTERS = 12;
