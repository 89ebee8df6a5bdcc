import { people } from './paths/people';
import { signs } from './paths/signs';
import { things } from './paths/things';
import type { Glyph } from './shapes';

const drawn = { ...signs, ...people, ...things };

/** Other names for the same icons. */
const aliases = {
  'account-multiple-plus': 'person-add',
  alert: 'warning',
  'bag-handle': 'bag',
  'bookmark-multiple': 'bookmarks',
  'card-account-details-star': 'card-account',
  'chat-processing': 'chatbubble-ellipses',
  'face-man-shimmer': 'happy',
  globe: 'globe-outline',
  'microphone-off': 'mic-off',
  palette: 'color-palette',
  podium: 'stats-chart',
  'settings-sharp': 'settings',
  square: 'stop',
  'volume-off': 'volume-mute',
} satisfies Record<string, keyof typeof drawn>;

type Plain<Name> = Name extends `${infer Base}-outline` ? Base : Name;
type Known = Plain<keyof typeof drawn | keyof typeof aliases>;

/** Each icon has a plain name and one with "-outline". If only one form was drawn, both names show it. */
export type IconName = Known | `${Known}-outline`;

/** Shown for unknown names: a broken square, so that the mistake is noticed. */
const unknown: Glyph = {
  line: 'M8 4H6a2 2 0 0 0-2 2v2M16 4h2a2 2 0 0 1 2 2v2M20 16v2a2 2 0 0 1-2 2h-2M8 20H6a2 2 0 0 1-2-2v-2M9.5 9.5l5 5M14.5 9.5l-5 5',
};

export function glyph(name: string): Glyph {
  const known: Record<string, Glyph> = drawn;
  const other: Record<string, string> = aliases;
  const plain = name.replace(/-outline$/, '');
  return (
    known[name] ??
    known[other[name] ?? ''] ??
    known[plain] ??
    known[other[plain] ?? ''] ??
    known[`${name}-outline`] ??
    unknown
  );
}
