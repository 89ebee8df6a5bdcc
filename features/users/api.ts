// Every REST call about user accounts.
import { apiFetch, apiPath } from '@/lib/api/client';
import { claimOnce } from '@/lib/api/deeds';
import { listOf } from '@/lib/api/json';
import { del, getList, getRecord, patch, post, put, tell } from '@/lib/api/methods';
import type {
  CustomFrame,
  CustomTitle,
  Gender,
  PublicUserProfile,
  RoomPresence,
  UserIdentity,
} from '@/shared/wire/identity';

/** Ids that the server does not know are missing from the answer. */
export const getUsersByIds = async (ids: string[]): Promise<PublicUserProfile[]> =>
  ids.length === 0 ? [] : listOf(await tell<PublicUserProfile[]>('/users/batch', { ids }));

export async function getUserById(userId: string): Promise<PublicUserProfile | null> {
  const users = await getUsersByIds([userId]);
  return users[0] ?? null;
}

export async function getUserProfile(userId: string): Promise<PublicUserProfile | null> {
  const answer = userId ? await apiFetch<PublicUserProfile | null>(apiPath`/users/${userId}`) : null;
  // Whose profile it is was asked; an answer that leaves it out says no less about them.
  return answer ? { ...answer, userId: answer.userId || userId } : null;
}

export const searchUsers = (q: string) => getList<UserIdentity>(`/users/search?q=${encodeURIComponent(q)}`);

export const getRoomPresence = async (ids: string[]): Promise<RoomPresence> =>
  ids.length === 0 ? {} : tell<RoomPresence>('/users/room-presence', { ids });

export interface UserBadge {
  id: string;
  title: string;
  description?: string;
  /** Its picture and its animation. */
  assetKey?: string;
  /** "bronze", "silver", "gold", "legend" or another. */
  tier?: string;
  /** The amount that it took. */
  target?: number;
  iconUrl?: string | null;
  earnedAt?: string | null;
}

export const getUserBadges = async (userId: string) =>
  getRecord<{ allEarnedBadges?: UserBadge[]; achievementBadges?: UserBadge[] }>(
    apiPath`/users/${userId}/badges`,
    { like: { allEarnedBadges: [{ assetKey: '' }], achievementBadges: [{ assetKey: '' }] } },
  );

/** The parts of a drawn avatar, by kind of part. */
export type AvatarParts = Record<string, unknown>;

/** Without a stage the user has never dressed one. */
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

/** Null returns to the default colour. */
export const setNameColor = (color?: string | null) => put('/users/me/name-color', { color: color ?? null });

/** Takes the whole set of parts. */
export const updateMyAvatarStage = (body: { parts: AvatarParts }) => put('/users/me/avatar-stage', body);

/** Both are data addresses: the moving picture, and a JPEG still of it. */
export const uploadAnimatedAvatar = (animation: string, poster: string) =>
  post<{ avatarUrl?: string; avatarAnimatedUrl?: string; avatarPosterUrl: string }>(
    '/users/me/avatar-animated',
    { animation, poster },
  );

/** The recording in base64, without a prefix. */
export const uploadVoiceBio = (audio: string) =>
  put<{ url: string; durationSec: number }>('/users/me/voice-bio', { audio });

export const deleteVoiceBio = () => del('/users/me/voice-bio');

/** `hidden` when this report took the recording off until somebody has looked at it. */
export const reportVoiceBio = async (userId: string, reason: string) =>
  post<{ hidden: boolean }>(apiPath`/users/${userId}/voice-bio/report`, { reason });

export const claimAchievementBadgeApi = async (badgeId: string) =>
  claimOnce<unknown>(apiPath`/users/me/achievements/${badgeId}/claim`);
