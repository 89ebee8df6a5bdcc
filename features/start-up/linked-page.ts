import { remember } from '@/lib/mmkv';
import { INSTALL_ROOM_ID_KEY } from './install-referrer';

const ROOM = /\/rooms?\/([A-Za-z0-9_-]{1,64})\/?$/;
/** Finds the path in URLs of the website and of the application's own scheme. */
const PATH = /^(?:https?:\/\/[^/?#]+|[a-z]+:\/)(\/[^#]*)/;
/** The home page, and pages for signed-out users only. */
const NO_PAGE = /^\/(?:login|register|forgot-password|reset-password|oauth-callback)?(?:[/?]|$)/;

let linkedPage: string | null = null;

/**
 * Keeps a link that was opened while signed out, and follows it after the sign-in. A room is stored like one
 * from an installation link.
 */
export function keepLink(link: string | null): void {
  const [address = ''] = (link ?? '').split(/[?#]/);
  const roomId = ROOM.exec(address)?.[1];
  const path = PATH.exec(link ?? '')?.[1];
  if (roomId) remember(INSTALL_ROOM_ID_KEY, roomId);
  else if (path && !NO_PAGE.test(path)) linkedPage = path;
}

/** Returns the page only once, as it isn't meant for the next user. */
export function takeLinkedPage(): string | null {
  const page = linkedPage;
  linkedPage = null;
  return page;
}
