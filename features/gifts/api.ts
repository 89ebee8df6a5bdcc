// All REST calls about gifts in rooms, and about gifts that users have received.
import { hasLeft, rejoinRoom } from '@/features/rooms/api';
import { ApiError, apiFetch, apiPath } from '@/lib/api/client';
import { getList, queryOf } from '@/lib/api/methods';
import { isOutcomeUnknown } from '@/lib/api/server-error';
import type {
  BackpackGift,
  Gift,
  GiftSendResult,
  GiftTopGifter,
  GiftWallEntry,
  GiftWallSummary,
} from '@/shared/wire/gift';

export const listGiftCatalog = (category?: string, currency?: string) =>
  getList<Gift>(`/gifts${queryOf({ category, currency })}`, { like: { name: '' } });

export const getUserBackpackGifts = () => getList<BackpackGift>('/gifts/backpack', { like: { name: '' } });

export function isNotInRoom(error: unknown): boolean {
  const { message = '' } = (error ?? {}) as { message?: string };
  return (
    (error instanceof ApiError && error.code === 'NOT_IN_ROOM') ||
    message.includes('Join the room') ||
    message.includes('not in this room')
  );
}

/** After a restart, the server doesn't know who is in a room. Join again and repeat the request. */
async function withRoomPresenceRetry<T>(roomId: string | undefined, send: () => Promise<T>): Promise<T> {
  try {
    return await send();
  } catch (error) {
    // Don't rejoin a room that the user has left.
    if (!roomId || !isNotInRoom(error) || hasLeft(roomId)) throw error;
    try {
      await rejoinRoom(roomId);
    } catch {
      throw error;
    }
    try {
      return await send();
    } catch (later) {
      // If the second outcome is unknown, the gift may have been paid, so don't report the refusal.
      throw isOutcomeUnknown(later) ? later : error;
    }
  }
}

interface Sending {
  giftId: string;
  quantity: number;
  roomId?: string;
  idempotencyKey?: string;
}

const post = (path: string, body: Sending & ({ receiverId: string } | { receiverIds: string[] })) =>
  withRoomPresenceRetry(body.roomId, () =>
    apiFetch<GiftSendResult>(path, {
      method: 'POST',
      body,
      key: body.idempotencyKey ?? false,
    }),
  );

/** To retry after a failure, pass the same `idempotencyKey` again. */
export const sendGift = (
  receiverId: string,
  giftId: string,
  quantity = 1,
  roomId?: string,
  idempotencyKey?: string,
) => post('/gifts/send', { receiverId, giftId, quantity, roomId, idempotencyKey });

export const sendGiftBatch = (
  receiverIds: string[],
  giftId: string,
  quantity = 1,
  roomId?: string,
  idempotencyKey?: string,
) => post('/gifts/send-batch', { receiverIds, giftId, quantity, roomId, idempotencyKey });

export const sendBackpackGift = (
  receiverId: string,
  giftId: string,
  quantity = 1,
  roomId?: string,
  idempotencyKey?: string,
) => post('/gifts/send-backpack', { receiverId, giftId, quantity, roomId, idempotencyKey });

export const sendBackpackGiftBatch = (
  receiverIds: string[],
  giftId: string,
  quantity = 1,
  roomId?: string,
  idempotencyKey?: string,
) => post('/gifts/send-backpack-batch', { receiverIds, giftId, quantity, roomId, idempotencyKey });

export const getUserGiftWall = (userId: string) =>
  getList<GiftWallEntry>(apiPath`/users/${userId}/gift-wall`);

export const getUserGiftWallPaginated = (userId: string, cursor?: string, limit = 30) =>
  getList<GiftWallEntry>(apiPath`/users/${userId}/gift-wall` + queryOf({ cursor, limit }));

export const getGiftWallSummary = (userId: string) =>
  apiFetch<GiftWallSummary>(apiPath`/users/${userId}/gift-wall/summary`);

export const getGiftWallTopGifter = (userId: string, giftId: string) =>
  apiFetch<GiftTopGifter>(apiPath`/users/${userId}/gift-wall/${giftId}/top`);
