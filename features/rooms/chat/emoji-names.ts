import type { ImageSourcePropType } from 'react-native';

/** The tabs of the emoji sheet, in order. The glyphs are shown until a picture has loaded. */
export const EMOJI_TABS = [
  { id: 'basic', label: 'Basic', glyph: '😀', glyphs: {} },
  { id: 'love', label: 'Love', glyph: '❤️', glyphs: {} },
  {
    id: 'cp',
    label: 'CP 💞',
    glyph: '💞',
    glyphs: {
      'dinner-date': '🍷',
      kiss: '💋',
      'love-sheep': '🐑',
      'teddy-couple': '🧸',
      'love-birds': '🐦',
      'blind-in-love': '😍',
      'heart-joy': '💖',
      'cat-love': '🐱',
    },
  },
  {
    id: 'lucky',
    label: 'Lucky 🍀',
    glyph: '🍀',
    glyphs: { dice: '🎲', coin: '🪙', hotcold: '🔥', rps: '✊' },
  },
] as const;

export type EmojiTab = (typeof EMOJI_TABS)[number];

export const glyphOf = ({ glyph, glyphs }: EmojiTab, key: string): string =>
  Object.entries(glyphs).find(([word]) => key.includes(word))?.[1] ?? glyph;

/** Pictures of couple emojis that are bundled with the application, so that they need no network. */
export const CP_EMOJI_POSTERS: Record<string, ImageSourcePropType> = {
  'emojis/cp/blind-in-love': require('@/assets/emojis/cp/blind-in-love.png'),
  'emojis/cp/cat-love': require('@/assets/emojis/cp/cat-love.png'),
  'emojis/cp/dinner-date': require('@/assets/emojis/cp/dinner-date.png'),
  'emojis/cp/heart-joy': require('@/assets/emojis/cp/heart-joy.png'),
  'emojis/cp/kiss': require('@/assets/emojis/cp/kiss.png'),
  'emojis/cp/love-birds': require('@/assets/emojis/cp/love-birds.png'),
  'emojis/cp/love-sheep': require('@/assets/emojis/cp/love-sheep.png'),
  'emojis/cp/teddy-couple': require('@/assets/emojis/cp/teddy-couple.png'),
};

/** Translation keys in the `rooms` namespace. */
export const CP_EMOJI_NAMES: Record<string, string> = {
  'dinner-date': 'cpEmojiDinnerDate',
  kiss: 'cpEmojiKiss',
  'love-sheep': 'cpEmojiLoveSheep',
  'teddy-couple': 'cpEmojiTeddyCouple',
  'love-birds': 'cpEmojiLoveBirds',
  'blind-in-love': 'cpEmojiBlindInLove',
  'heart-joy': 'cpEmojiHeartJoy',
  'cat-love': 'cpEmojiCatLove',
};

/** "teddy-couple" as "Teddy Couple". */
export const titleCased = (segment: string): string =>
  segment
    .split(/[-_]/)
    .map((word) => word.charAt(0).toUpperCase() + word.slice(1))
    .join(' ');
