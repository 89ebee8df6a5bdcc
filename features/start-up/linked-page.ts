import { remember } from '@/lib/mmkv';
import { clearCachedInstallRoomId, INSTALL_ROOM_ID_KEY } from './install-referrer';

const ROOM = /\/rooms?\/([A-Za-z0-9_-]{1,64})\/?$/;
/** Finds the path in URLs of the website and of the application's own scheme. */
const PATH = /^(?:https?:\/\/[^/?#]+|[a-z]+:\/)(\/[^#]*)/;
/** The home page, and pages for signed-out users only. */
const NO_PAGE = /^\/(?:login|register|forgot-password|reset-password|oauth-callback)?(?:[/?]|$)/;

let linkedPage: string | null = null;

/** `mustWait`: the user is signed in, but the first steps still cover the screens. */
export const links = { mustWait: false };

/**
 * Keeps the latest link that was opened while signed out or during the first steps, and follows it afterwards. A room is
 * stored like one from an installation link.
 */
export function keepLink(link: string | null): void {
  const [address = ''] = (link ?? '').split(/[?#]/);
  const roomId = ROOM.exec(address)?.[1];
  const path = PATH.exec(link ?? '')?.[1];
  if (!roomId && (!path || NO_PAGE.test(path))) return;
  forgetLinks();
  if (roomId) remember(INSTALL_ROOM_ID_KEY, roomId);
  else linkedPage = path ?? null;
}

export function forgetLinks(): void {
  linkedPage = null;
  clearCachedInstallRoomId();
}

/** Returns the page only once, as it isn't meant for the next user. */
export function takeLinkedPage(): string | null {
  const page = linkedPage;
  linkedPage = null;
  return page;
}
