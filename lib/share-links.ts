// Links and texts that people send to their friends. The start after an install reads the referrer back.
import { env } from '@/config/env';

export const BASE_SHARE_URL = env.webBaseUrl;
export const PLAY_STORE_URL = 'https://play.google.com/store/apps/details?id=com.tavrio.app';

export interface ShareMessage {
  message: string;
  /** The share sheet may show it apart from the text. */
  url: string;
  title: string;
}

const parameter = (name: string, value: string | null | undefined, mostLetters: number): string[] => {
  const text = value?.trim() ?? '';
  return /^[\w-]+$/.test(text) && text.length <= mostLetters ? [`${name}=${text}`] : [];
};

/** Null when there is nothing to tell the first start. */
export function buildPlayReferrer(inviteCode?: string | null, roomId?: string | null): string | null {
  const parts = [...parameter('tavrio_invite', inviteCode, 32), ...parameter('tavrio_room', roomId, 64)];
  return parts.length > 0 ? encodeURIComponent(parts.join('&')) : null;
}

export function getStoreUrl(inviteCode?: string | null, roomId?: string | null): string {
  const referrer = buildPlayReferrer(inviteCode, roomId);
  return referrer ? `${PLAY_STORE_URL}&referrer=${referrer}` : PLAY_STORE_URL;
}

export const getRoomShareUrl = (roomId: string): string =>
  `${BASE_SHARE_URL}/room/${encodeURIComponent(roomId)}`;

export function buildRoomShareMessage(
  roomId: string,
  roomName?: string | null,
  inviteCode?: string | null,
): ShareMessage {
  const url = getRoomShareUrl(roomId);
  const title = roomName ? `Join "${roomName}" on Tavrio!` : 'Join room on Tavrio!';
  const install = `Install app: ${getStoreUrl(inviteCode, roomId)}`;
  return { message: [title, `Room ID: ${roomId}`, url, install].join('\n'), url, title };
}
