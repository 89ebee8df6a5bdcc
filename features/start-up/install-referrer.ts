// The link that led to the installation names who invited the user, and into which room.
import type { apiFetch } from '@/lib/api/client';
import { getDeviceId } from '@/lib/device-id';
import { remember, storage } from '@/lib/mmkv';
import { getInstallReferrer } from '@/modules/tavrio-install-referrer';

export const INSTALL_INVITE_CODE_KEY = 'tavrio_install_referrer_code';
export const INSTALL_ROOM_ID_KEY = 'tavrio_install_referrer_room_id';
export const INSTALL_ATTRIBUTED_KEY = 'tavrio_install_referrer_attributed';
export const INSTALL_CHECKED_KEY = 'tavrio_install_referrer_checked';

interface ReferrerParams {
  inviteCode?: string;
  roomId?: string;
}

const INVITE = /(?:^|[&?])tavrio_invite=([A-Za-z0-9_-]{1,32})(?=&|$)/;
const ROOM = /(?:^|[&?])tavrio_room=([A-Za-z0-9_-]{1,64})(?=&|$)/;
const ENCODED = /%3D|%3d|%26/;
// App stores may encode the text up to twice.
const DECODING_ROUNDS = 2;

export function parseReferrerParams(referrer: unknown): ReferrerParams {
  if (typeof referrer !== 'string') return {};
  let text = referrer.trim();
  for (let round = 0; round < DECODING_ROUNDS && ENCODED.test(text); round += 1) {
    try {
      text = decodeURIComponent(text);
    } catch {
      break;
    }
  }
  return { inviteCode: INVITE.exec(text)?.[1], roomId: ROOM.exec(text)?.[1] };
}

export const parseInviteCodeFromReferrer = (referrer: unknown) => parseReferrerParams(referrer).inviteCode;
export const parseRoomIdFromReferrer = (referrer: unknown) => parseReferrerParams(referrer).roomId;

export const getCachedInstallInviteCode = () => storage.getString(INSTALL_INVITE_CODE_KEY) || undefined;
export const getCachedInstallRoomId = () => storage.getString(INSTALL_ROOM_ID_KEY) || undefined;
export const clearCachedInstallRoomId = () => storage.remove(INSTALL_ROOM_ID_KEY);
export const isInstallReferrerAttributed = () => storage.getString(INSTALL_ATTRIBUTED_KEY) === 'true';

/** Reads the referrer at each start until it names an inviter or a room, and stores these. Returns the invite code. */
export async function readAndCacheInstallReferrer(): Promise<string | undefined> {
  const cached = getCachedInstallInviteCode();
  if (cached || storage.getString(INSTALL_CHECKED_KEY) === 'true') return cached;
  try {
    const { status, installReferrer } = await getInstallReferrer();
    const { inviteCode, roomId } = status === 'success' ? parseReferrerParams(installReferrer) : {};
    if (inviteCode) remember(INSTALL_INVITE_CODE_KEY, inviteCode);
    if (roomId) remember(INSTALL_ROOM_ID_KEY, roomId);
    if (inviteCode || roomId || status === 'unavailable') remember(INSTALL_CHECKED_KEY, 'true');
    return inviteCode;
  } catch (error) {
    console.warn('[InstallReferrer] Failed to read referrer:', error);
    return undefined;
  }
}

interface AttributionAnswer {
  attributed?: boolean;
  alreadyBound?: boolean;
  success?: boolean;
  reason?: string;
}

/** Credits the inviter for this account. Returns true once that is done, or refused because the account isn't new. */
export async function attributeInstallReferrerIfPending(request: typeof apiFetch): Promise<boolean> {
  if (isInstallReferrerAttributed()) return true;
  const code = getCachedInstallInviteCode();
  if (!code) return false;
  try {
    const answer = await request<AttributionAnswer | undefined>('/economy/invites/attribute', {
      method: 'POST',
      body: { code, deviceId: getDeviceId(), source: 'install_referrer' },
    });
    const isDone =
      answer?.attributed || answer?.alreadyBound || answer?.success || answer?.reason === 'ACCOUNT_NOT_NEW';
    if (isDone) remember(INSTALL_ATTRIBUTED_KEY, 'true');
    return Boolean(isDone);
  } catch (error) {
    console.warn('[InstallReferrer] Attribution attempt deferred:', error);
    return false;
  }
}
