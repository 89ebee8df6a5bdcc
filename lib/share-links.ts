// Links and texts for sharing. The first start after an install reads the referrer in the store's link.
import { env } from '@/config/env';

export const BASE_SHARE_URL = env.webBaseUrl;
export const PLAY_STORE_URL = 'https://play.google.com/store/apps/details?id=com.tavrio.app';
/** Empty, because the application is only listed in the store above. Not used yet. */
export const APP_STORE_URL = '';
const TAGLINE = 'Zovuv Adide Zerez & Evivov Ovizi';

export interface ShareMessage {
  message: string;
  /** The link, which the share sheet may show apart from the text. */
  url: string;
  title: string;
}

const parameter = (name: string, value: string | null | undefined, mostLetters: number): string[] => {
  const text = typeof value === 'string' ? value.trim() : '';
  return /^[\w-]+$/.test(text) && text.length <= mostLetters ? [`${name}=${text}`] : [];
};

/** Null if neither the invite code nor the room's id is valid. */
export function buildPlayReferrer(inviteCode?: string | null, roomId?: string | null): string | null {
  const parts = [...parameter('tavrio_invite', inviteCode, 32), ...parameter('tavrio_room', roomId, 64)];
  return parts.length > 0 ? encodeURIComponent(parts.join('&')) : null;
}

export function getStoreUrl(inviteCode?: string | null, roomId?: string | null): string {
  const referrer = buildPlayReferrer(inviteCode, roomId);
  return referrer ? `${PLAY_STORE_URL}&referrer=${referrer}` : PLAY_STORE_URL;
}

/** Nobody calls it yet. */
export const getPlayStoreUrlWithReferrer = getStoreUrl;

export const getInviteShareUrl = (inviteCode?: string | null): string => getStoreUrl(inviteCode);

const webLink = (kind: string) => (id: string) => `${BASE_SHARE_URL}/${kind}/${encodeURIComponent(id)}`;
export const getRoomShareUrl = webLink('room');
export const getProfileShareUrl = webLink('user');
export const getMomentShareUrl = webLink('moment');

export function buildInviteShareMessage(inviteCode: string): ShareMessage {
  const url = getInviteShareUrl(inviteCode);
  const gifts = 'to get 50,000 FREE Gold Coins 💰 + exclusive welcome frame 🎁!';
  const message = `🎉 Join me on Tavrio! Use my invite code [${inviteCode}] ${gifts}\n\nInstall now:\n${url}`;
  return { message, url, title: `🔥 Join me on Tavrio - ${TAGLINE}!` };
}

/** Opens WhatsApp with the invitation ready to send. */
export const buildWhatsAppInviteUrl = (inviteCode: string): string =>
  `whatsapp://send?text=${encodeURIComponent(buildInviteShareMessage(inviteCode).message)}`;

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

export function buildProfileShareMessage(userId: string, name?: string | null): ShareMessage {
  const url = getProfileShareUrl(userId);
  const title = name ? `Check out ${name}'s profile on Tavrio!` : 'Check out this profile on Tavrio!';
  return { message: `${title}\n${url}`, url, title };
}

export function buildMomentShareMessage(
  momentId: string,
  authorName?: string | null,
  inviteCode?: string | null,
): ShareMessage {
  const url = getMomentShareUrl(momentId);
  const title = authorName
    ? `Check out ${authorName}'s moment on Tavrio!`
    : 'Check out this moment on Tavrio!';
  const install = `Install: ${getInviteShareUrl(inviteCode)}`;
  return { message: [title, install, `Open moment: ${url}`].join('\n'), url, title };
}
