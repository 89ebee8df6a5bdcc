// Decides what an avatar shows, in order of preference.
import { textOf } from '@/lib/api/json';
import type { CartoonFace } from '../icons/cartoon-face';
import { colors } from '../theme';
import { type DefaultAvatarKey, defaultAvatarKeyFromUrl } from './default-avatars';

export interface AvatarPerson {
  /** URL of the user's picture. */
  uri?: string | null;
  /** A cartoon face, for a user without a picture. */
  niceAvatar?: CartoonFace | null;
  /** The user's name. */
  label?: string | null;
  userId?: string | null;
  isAnonymous?: boolean;
  avatarMode?: 'static' | 'animated' | null;
  avatarAnimatedUrl?: string | null;
  /** A still picture, preferred to `uri`. */
  avatarPosterUrl?: string | null;
}

export type AvatarContent =
  | { kind: 'anonymous' }
  | { kind: 'shipped'; key: DefaultAvatarKey }
  | { kind: 'photo'; uri: string }
  | { kind: 'cartoon'; face: CartoonFace }
  | { kind: 'initials' };

/** Whether the user's identity must be hidden, whatever else is known. */
export const isAnonymousPerson = ({ isAnonymous, label }: AvatarPerson): boolean =>
  !!isAnonymous || label === 'Anonymous';

/** URL of the animated picture, or null. */
export const animatedPictureOf = (person: AvatarPerson): string | null =>
  person.avatarMode === 'animated' && !isAnonymousPerson(person) ? person.avatarAnimatedUrl || null : null;

export function avatarContent(person: AvatarPerson): AvatarContent {
  if (isAnonymousPerson(person)) return { kind: 'anonymous' };
  const picture = person.avatarPosterUrl || person.uri;
  if (picture) {
    const key = defaultAvatarKeyFromUrl(picture);
    return key ? { kind: 'shipped', key } : { kind: 'photo', uri: picture };
  }
  // Users with an animated picture get no cartoon face. Until the animation plays, their initials are shown.
  if (person.niceAvatar && !animatedPictureOf(person)) return { kind: 'cartoon', face: person.niceAvatar };
  return { kind: 'initials' };
}

const PALETTE = [
  colors.accent.purple,
  colors.accent.neon,
  colors.blueLevel.primary,
  colors.pinkLevel.primary,
  colors.accent.gold,
];

/** Placeholders for a name that has not loaded yet. */
const NO_NAMES = ['…', '...', '?'];

/** The name, or an empty string if it is only a placeholder. */
export function realName(label?: string | null): string {
  const name = textOf(label).trim();
  return NO_NAMES.includes(name) ? '' : name;
}

export interface Initials {
  text: string;
  color: string;
}

/** Null if neither name nor id is known. */
export function initialsOf(label?: string | null, userId?: string | null): Initials | null {
  const name = realName(label);
  const id = textOf(userId);
  if (!name && !id) return null;
  const source = name || `U${id.slice(-2)}`;
  const [first = '', second] = source.split(/\s+/).filter(Boolean);
  // Splits into whole characters, because half an emoji would show as a broken box.
  const letters = second ? [...first].slice(0, 1).concat([...second].slice(0, 1)) : [...source].slice(0, 2);
  return { text: letters.join('').toUpperCase() || 'U', color: colorOf(id || name) };
}

/** Gives a person the same colour everywhere. */
function colorOf(seed: string): string {
  let hash = 0;
  for (let i = 0; i < seed.length; i++) hash = (hash * 31 + seed.charCodeAt(i)) >>> 0;
  return PALETTE[hash % PALETTE.length]!;
}
