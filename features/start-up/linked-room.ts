import { storage } from '@/lib/mmkv';
import { INSTALL_ROOM_ID_KEY } from './install-referrer';

const ROOM = /\/rooms?\/([A-Za-z0-9_-]{1,64})\/?$/;

/** Who opens a link to a room signed out is led there once signed in, like who installed by such a link. */
export function keepLinkedRoom(link: string | null): void {
  const [address = ''] = (link ?? '').split(/[?#]/);
  const roomId = ROOM.exec(address)?.[1];
  if (roomId) storage.set(INSTALL_ROOM_ID_KEY, roomId);
}
