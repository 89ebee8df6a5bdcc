import { useRoomStore } from '@/store/room.store';

/** Returns true if the message was sent at once. */
export const sendToRoom = (message: object): boolean =>
  useRoomStore.getState().sendRoomMessage?.(message) ?? false;
