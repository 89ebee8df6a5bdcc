import { useRoomStore } from '@/store/room.store';

/** True when the message went out at once. */
export const sendToRoom = (message: object): boolean =>
  useRoomStore.getState().sendRoomMessage?.(message) ?? false;
