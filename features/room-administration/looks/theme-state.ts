// The state of a theme from the catalogue, for this room and this user.
import type { RoomTheme } from '@/shared/wire/room-administration';

export type RoomThemeItem = RoomTheme;

export const isCurrentTheme = (item: RoomThemeItem, roomTheme: string | null | undefined): boolean =>
  (roomTheme || 'default').toLowerCase() === item.key.toLowerCase();

export const isVideoTheme = ({ videoAssetId, format }: RoomThemeItem): boolean =>
  Boolean(videoAssetId) || format === 'video';

export const isVipTheme = ({ key, gate, isVip }: RoomThemeItem): boolean =>
  (gate?.requiredVipTier ?? 0) > 0 || Boolean(gate?.requiresVip || isVip) || key.includes('vip');

export const isLockedTheme = ({ ownership }: RoomThemeItem): boolean => ownership.state === 'locked';

/** The background colour of a theme without a picture. */
export const plainColorOf = ({ gradient }: RoomThemeItem): string => gradient[0] ?? '#180b2f';
