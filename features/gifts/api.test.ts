import { fakeBackend, type Reply } from '@/scripts/jest/backend';
import { useRoomStore } from '@/store/room.store';
import { getUserGiftWallPaginated, listGiftCatalog, sendGift, sendGiftBatch } from './api';
import { chatGiftErrorKey, sendChatGift } from './chat-gifts';

const refusal = (code: string, message = 'No.'): Reply => ({ status: 403, body: { code, message } });
const send = 'POST /gifts/send';
const join = 'POST /rooms/r1/join';

beforeEach(() => useRoomStore.setState({ activeRoomId: 'r1', exitedRoomId: null, roomPassword: '2468' }));

describe('a gift from a user whom the server no longer lists in the room', () => {
  test.each<[string, Reply[], string[], string | null]>([
    [
      'is sent again after joining the room',
      [refusal('NOT_IN_ROOM'), { body: {} }],
      [send, join, send],
      null,
    ],
    [
      'is also sent again if only the message of the refusal says so',
      [refusal('X', 'You are not in this room'), { body: {} }],
      [send, join, send],
      null,
    ],
    [
      'reports the first refusal if the second attempt is refused, too',
      [refusal('NOT_IN_ROOM', 'first'), refusal('NOT_IN_ROOM', 'second')],
      [send, join, send],
      'first',
    ],
    [
      'reports an unknown outcome if the response after joining is lost',
      [refusal('NOT_IN_ROOM', 'first'), { status: 502, body: { message: 'lost' } }],
      [send, join, send],
      'lost',
    ],
    ['is not sent again after any other refusal', [refusal('FORBIDDEN', 'first')], [send], 'first'],
  ])('%s', async (_, replies, requests, failure) => {
    const backend = fakeBackend({ [send]: () => replies.shift()!, [join]: () => ({ body: { _id: 'r1' } }) });
    const outcome = await sendGift('ravi', 'rose', 1, 'r1', 'key').then(
      () => null,
      (error: Error) => error.message,
    );
    expect(outcome).toBe(failure);
    expect(backend.calls.map(({ method, path }) => `${method} ${path}`)).toEqual(requests);
    for (const { body } of backend.callsOf(join)) expect(body).toEqual({ password: '2468' });
    for (const { headers, body } of backend.callsOf(send))
      expect([headers['x-idempotency-key'], body]).toEqual([
        'key',
        expect.objectContaining({ idempotencyKey: 'key' }),
      ]);
  });

  test('does not rejoin a room that the user has left', async () => {
    useRoomStore.setState({ activeRoomId: 'r2', exitedRoomId: 'r1' });
    const backend = fakeBackend({ [send]: () => refusal('NOT_IN_ROOM') });
    await expect(sendGift('ravi', 'rose', 1, 'r1')).rejects.toMatchObject({ code: 'NOT_IN_ROOM' });
    expect(backend.calls).toHaveLength(1);
  });
});

test('requests contain exactly the given parameters, but at most ten members of a group', async () => {
  const backend = fakeBackend({});
  void listGiftCatalog();
  void listGiftCatalog('lucky', 'gold');
  void getUserGiftWallPaginated('../me');
  void sendGiftBatch(['a', 'b'], 'rose', 2);
  void sendChatGift({ kind: 'group', groupId: 'g/1' }, [...'abcdefghijkl'], 'rose', 1, 'k');
  void sendChatGift({ kind: 'dm', peerId: 'ravi' }, ['nobody'], 'rose', 1, 'k');
  expect(backend.calls.map(({ method, path, body }) => [method, path, body])).toEqual([
    ['GET', '/gifts', undefined],
    ['GET', '/gifts?category=lucky&currency=gold', undefined],
    ['GET', '/users/..%2Fme/gift-wall?limit=30', undefined],
    ['POST', '/gifts/send-batch', { receiverIds: ['a', 'b'], giftId: 'rose', quantity: 2 }],
    [
      'POST',
      '/groups/g%2F1/gifts',
      { receiverIds: [...'abcdefghij'], giftId: 'rose', quantity: 1, idempotencyKey: 'k' },
    ],
    ['POST', '/messages/gifts', { receiverId: 'ravi', giftId: 'rose', quantity: 1, idempotencyKey: 'k' }],
  ]);
});

test('has a text for the known refusals of gifts in chats', () => {
  expect(['NOT_MEMBER', 'constructor', null].map(chatGiftErrorKey)).toEqual([
    'gift_error_not_member',
    null,
    null,
  ]);
});
