// Requests for the soundboard, music, themes, emojis, and the chat when the socket is closed.

import { apiPath, apiPostJsonWithProgress, UPLOAD_TIMEOUT_MS, type UploadProgress } from '@/lib/api/client';
import { listsWithDefaults } from '@/lib/api/json';
import { del, getList, getRecord, patch, post, postAnew, postOnce, put, tell } from '@/lib/api/methods';
import type { SoundboardMode } from '@/shared/wire/room';
import type { RoomChatLine } from '@/shared/wire/room-activity';
import type { EmojiTabs, RoomTheme } from '@/shared/wire/room-administration';
import { withRoomPresenceRetry } from './presence';

/** A refusal doesn't throw: `played` is false, and `reason` says why. */
export const playSoundboardPadApi = async (roomId: string, padId: string) =>
  postAnew<{ played: boolean; reason?: string }>(apiPath`/rooms/${roomId}/soundboard/play`, { padId });

export const setSoundboardModeApi = async (roomId: string, mode: SoundboardMode) =>
  patch(apiPath`/rooms/${roomId}/soundboard/mode`, { mode });

export interface NowPlaying {
  /** Empty if the music is sent through the user's voice connection. */
  url: string;
  title?: string;
  isPlaying: boolean;
  durationMs?: number;
}

export const setSyncedMusic = async (roomId: string, body: NowPlaying) =>
  tell(apiPath`/rooms/${roomId}/music`, body);

export async function uploadRoomMusic(
  roomId: string,
  dataBase64: string,
  fileName: string,
  onProgress?: UploadProgress,
): Promise<{ url: string }> {
  const path = apiPath`/rooms/${roomId}/music/upload`;
  const body = { dataBase64, fileName };
  if (onProgress) return apiPostJsonWithProgress(path, body, onProgress);
  return post(path, body, UPLOAD_TIMEOUT_MS);
}

/** Skips themes without an `ownership`, because they can neither be sold nor used. */
export const getThemes = async () =>
  (await getList<RoomTheme>('/themes', { like: { key: '', name: '', gradient: [] } })).filter(
    ({ ownership }) => ownership,
  );

export const applyTheme = async (roomId: string, themeKey: string) =>
  postAnew(apiPath`/rooms/${roomId}/theme`, { themeKey });

export type NewCustomTheme =
  /** `data` is a JPEG as a data URL. */
  | { kind: 'image'; data: string }
  /** Both are base64 without a prefix. */
  | { kind: 'video'; data: string; poster: string };

export const setCustomRoomTheme = async (roomId: string, body: NewCustomTheme) =>
  put<{ url: string; posterUrl?: string | null }>(
    apiPath`/rooms/${roomId}/custom-theme`,
    body,
    UPLOAD_TIMEOUT_MS,
  );

export const deleteCustomRoomTheme = async (roomId: string) => del(apiPath`/rooms/${roomId}/custom-theme`);

export const setRoomWallpaperApi = async (roomId: string, backgroundUrl: string | null) =>
  put(apiPath`/rooms/${roomId}/wallpaper`, { backgroundUrl });

export const getEmojiTabs = async (): Promise<EmojiTabs> => ({
  tabs: listsWithDefaults((await getRecord<EmojiTabs>('/emojis')).tabs, { key: '' }),
});

export const throwPrankEmoteApi = async (
  roomId: string,
  targetUserId: string,
  emoteKey: string,
  targetSeatIndex: number | undefined,
  matchId: string,
  key: string,
) => postOnce(key, apiPath`/rooms/${roomId}/prank`, { targetUserId, emoteKey, targetSeatIndex, matchId });

/** Used while the room's socket is closed. */
export const postRoomChat = async (roomId: string, text: string) =>
  withRoomPresenceRetry(roomId, () => post(apiPath`/rooms/${roomId}/chat`, { text }));

/** Takes a JPEG as base64 without a prefix. Returns the chat line that the room sees. */
export const postRoomChatImageApi = async (roomId: string, dataBase64: string) =>
  post<RoomChatLine | undefined>(apiPath`/rooms/${roomId}/chat/image`, { dataBase64 }, UPLOAD_TIMEOUT_MS);
