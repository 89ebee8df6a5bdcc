import { remember } from '@/lib/mmkv';
import { clearCachedInstallRoomId, INSTALL_ROOM_ID_KEY } from './install-referrer';

const ROOM = /\/rooms?\/([A-Za-z0-9_-]{1,64})\/?$/;
/** Finds the path in URLs of the website and of the application's own scheme. */
const PATH = /^(?:https?:\/\/[^/?#]+|[a-z]+:\/)(\/[^#]*)/;
/** The home page, and pages for signed-out users only. */
const NO_PAGE = /^\/(?:login|register|forgot-password|reset-password|oauth-callback)?(?:[/?]|$)/;

let linkedPage: string | null = null;

function targetOf(link: string | null): { roomId?: string; path?: string } | null {
  const [address = ''] = (link ?? '').split(/[?#]/);
  const roomId = ROOM.exec(address)?.[1];
  if (roomId) return { roomId };
  const path = PATH.exec(link ?? '')?.[1];
  return path && !NO_PAGE.test(path) ? { path } : null;
}

/**
 * Keeps the latest link that was opened while signed out or during the first steps, and follows it afterwards. A room is
 * stored like one from an installation link.
 */
export function keepLink(link: string | null): void {
  const target = targetOf(link);
  if (!target) return;
  forgetLinks();
  if (target.roomId) remember(INSTALL_ROOM_ID_KEY, target.roomId);
  else linkedPage = target.path ?? null;
}

/** Forgets earlier links if this one, which the router follows by itself, leads to a room or page. */
export function replaceKeptLink(link: string | null): void {
  if (targetOf(link)) forgetLinks();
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
