// All REST calls about gifts in rooms, and about gifts that users have received.
import { withRoomPresenceRetry } from '@/features/rooms/api';
import { apiFetch, apiPath } from '@/lib/api/client';
import { getList, queryOf } from '@/lib/api/methods';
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
