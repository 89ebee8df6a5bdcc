// The eight pictures that anyone can choose. They ship with the application, so they are never downloaded.
import { env } from '@/config/env';
import { textOf } from '@/lib/api/json';

export const DEFAULT_AVATAR_ASSETS = {
  'avatar-f1': require('@/assets/avatars/defaults/avatar-f1.png'),
  'avatar-f2': require('@/assets/avatars/defaults/avatar-f2.png'),
  'avatar-f3': require('@/assets/avatars/defaults/avatar-f3.png'),
  'avatar-f4': require('@/assets/avatars/defaults/avatar-f4.png'),
  'avatar-m1': require('@/assets/avatars/defaults/avatar-m1.png'),
  'avatar-m2': require('@/assets/avatars/defaults/avatar-m2.png'),
  'avatar-m3': require('@/assets/avatars/defaults/avatar-m3.png'),
  'avatar-m4': require('@/assets/avatars/defaults/avatar-m4.png'),
} as const;

export type DefaultAvatarKey = keyof typeof DEFAULT_AVATAR_ASSETS;

const DEFAULT_AVATAR = /(?:defaults\/|\b)(avatar-[fm][1-4])\.png(?=[?#]|$)/i;

export function defaultAvatarKeyFromUrl(url?: string | null): DefaultAvatarKey | null {
  if (typeof url !== 'string') return null;
  return (DEFAULT_AVATAR.exec(url)?.[1]?.toLowerCase() as DefaultAvatarKey | undefined) ?? null;
}

export const defaultAvatarUrl = (key: DefaultAvatarKey): string =>
  `${env.apiBaseUrl.replace(/\/+$/, '')}/m/public/media/defaults/${key}.png`;

/** For plain image views. Uses the bundled picture if the URL is that of a default avatar. */
export function avatarImageSource(url?: string | null): number | { uri: string } | undefined {
  if (!textOf(url)) return undefined;
  const key = defaultAvatarKeyFromUrl(url);
  return key ? DEFAULT_AVATAR_ASSETS[key] : { uri: url! };
}
