import { remember } from '@/lib/mmkv';
import { INSTALL_ROOM_ID_KEY } from './install-referrer';

const ROOM = /\/rooms?\/([A-Za-z0-9_-]{1,64})\/?$/;
/** The path of an address, of the web page's as of the application's own scheme. */
const PATH = /^(?:https?:\/\/[^/?#]+|[a-z]+:\/)(\/[^#]*)/;
/** Home, and what only the signed out need. */
const NO_PAGE = /^\/(?:login|register|forgot-password|reset-password|oauth-callback)?(?:[/?]|$)/;

let linkedPage: string | null = null;

/** Who opens a link signed out is led there once signed in; to a room like who installed by such a link. */
export function keepLink(link: string | null): void {
  const [address = ''] = (link ?? '').split(/[?#]/);
  const roomId = ROOM.exec(address)?.[1];
  const path = PATH.exec(link ?? '')?.[1];
  if (roomId) remember(INSTALL_ROOM_ID_KEY, roomId);
  else if (path && !NO_PAGE.test(path)) linkedPage = path;
}

/** Once: the next user of this phone has opened no link. */
export function takeLinkedPage(): string | null {
  const page = linkedPage;
  linkedPage = null;
  return page;
}
