// REST calls for user accounts.
import { apiFetch, apiPath } from '@/lib/api/client';
import { claimOnce } from '@/lib/api/deeds';
import { listOf } from '@/lib/api/json';
import { del, getList, getRecord, patch, post, put, tell } from '@/lib/api/methods';
import { idOrName } from '@/lib/digits';
import type {
  CustomFrame,
  CustomTitle,
  Gender,
  PublicUserProfile,
  RoomPresence,
  UserIdentity,
  UserRecord,
} from '@/shared/wire/identity';

/** The result lacks ids that the server doesn't know. */
export const getUsersByIds = async (ids: string[]): Promise<UserRecord[]> =>
  ids.length === 0 ? [] : listOf(await tell<UserRecord[]>('/users/batch', { ids }));

export async function getUserById(userId: string): Promise<UserRecord | null> {
  const users = await getUsersByIds([userId]);
  return users[0] ?? null;
}

export async function getUserProfile(userId: string): Promise<PublicUserProfile | null> {
  const answer = userId ? await apiFetch<PublicUserProfile | null>(apiPath`/users/${userId}`) : null;
  // Some responses lack the id.
  return answer ? { ...answer, userId: answer.userId || userId } : null;
}

export const searchUsers = (q: string) =>
  getList<UserIdentity>(`/users/search?q=${encodeURIComponent(idOrName(q))}`);

export const getRoomPresence = async (ids: string[]): Promise<RoomPresence> =>
  ids.length === 0 ? {} : tell<RoomPresence>('/users/room-presence', { ids });

export interface UserBadge {
  id: string;
  title: string;
  description?: string;
  /** The key of its image and animation. */
  assetKey?: string;
  /** "bronze", "silver", "gold", "legend" or another. */
  tier?: string;
  /** The value that had to be reached. */
  target?: number;
  iconUrl?: string | null;
  earnedAt?: string | null;
}

export const getUserBadges = async (userId: string) =>
  getRecord<{ allEarnedBadges?: UserBadge[]; achievementBadges?: UserBadge[] }>(
    apiPath`/users/${userId}/badges`,
    { like: { allEarnedBadges: [{ assetKey: '' }], achievementBadges: [{ assetKey: '' }] } },
  );

/** The parts of a drawn avatar, by type. */
export type AvatarParts = Record<string, unknown>;

/** `stage` is missing if the user has never designed an avatar. */
export interface AvatarStage {
  userId: string;
  stage?: { parts?: AvatarParts } & AvatarParts;
}

export const getUserAvatarStage = async (userId: string) =>
  apiFetch<AvatarStage>(apiPath`/users/${userId}/avatar-stage`);

export interface ProfileVisitor {
  user: Pick<UserIdentity, 'userId' | 'username' | 'displayName' | 'avatarUrl' | 'avatarFrame'>;
  /** ISO text or milliseconds. */
  visitedAt: string | number;
}

export const getMyProfileVisitors = () =>
  getRecord<{ visitors?: ProfileVisitor[] }>('/users/me/visitors', { like: { visitors: [{ user: {} }] } });

export const getMyAchievements = () => apiFetch<unknown>('/users/me/achievements');

export const recordProfileVisit = async (userId: string) => tell(apiPath`/users/${userId}/visit`);

export interface ProfileChange {
  displayName?: string;
  avatarUrl?: string | null;
  gender?: Gender;
  /** "YYYY-MM-DD" */
  dateOfBirth?: string;
  bio?: string;
  defaultAvatarKey?: string;
  language?: string;
  welcomeModalShown?: true;
}

export const updateMyProfile = (body: ProfileChange) => patch<PublicUserProfile>('/users/me', body);

export const updateUserCountry = (country: string) => put('/users/me/country', { country });

export const setPrivacySettings = (body: { hideLastSeen: boolean } | { hideCountry: boolean }) =>
  put('/users/me/privacy', body);

export const setCustomTitle = (body: Pick<CustomTitle, 'text' | 'color1' | 'color2' | 'effect'>) =>
  put('/users/me/custom-title', body);

export const setCustomFrame = ({ frameId, text }: CustomFrame) =>
  put('/users/me/custom-frame', { frameId, text: text || undefined });

/** Null restores the default colour. */
export const setNameColor = (color?: string | null) => put('/users/me/name-color', { color: color ?? null });

/** Replaces all parts. */
export const updateMyAvatarStage = (body: { parts: AvatarParts }) => put('/users/me/avatar-stage', body);

/** Both are data URLs: the animation, and a JPEG that replaces it in still images. */
export const uploadAnimatedAvatar = (animation: string, poster: string) =>
  post<{ avatarUrl?: string; avatarAnimatedUrl?: string; avatarPosterUrl: string }>(
    '/users/me/avatar-animated',
    { animation, poster },
  );

/** `audio` is a base64 string without a prefix. */
export const uploadVoiceBio = (audio: string) =>
  put<{ url: string; durationSec: number }>('/users/me/voice-bio', { audio });

export const deleteVoiceBio = () => del('/users/me/voice-bio');

/** `hidden` is true if the recording is now hidden until somebody has reviewed it. */
export const reportVoiceBio = async (userId: string, reason: string) =>
  post<{ hidden: boolean }>(apiPath`/users/${userId}/voice-bio/report`, { reason });

export const claimAchievementBadgeApi = async (badgeId: string) =>
  claimOnce<unknown>(apiPath`/users/me/achievements/${badgeId}/claim`);
