import { type Call, fakeBackend, later, type Reply } from '@/scripts/jest/backend';
import {
  claimDerizedTaskApi,
  getBannedUsers,
  getDerizedTasks,
  getRoom,
  getRoomModerationLogs,
  getSubscribedRooms,
  leaveRoom,
  raiseHand,
  resyncRoom,
  searchRooms,
  takeSeat,
  tempBanUser,
} from './api';
import { getRoomWatchStateApi } from './watch-api';

const requests = ({ calls }: { calls: Call[] }) => calls.map(({ method, path }) => `${method} ${path}`);

it('shares one request for a room between all callers with the same PIN, and loads the room if the resync fails', async () => {
  const room = later<Reply>();
  const backend = fakeBackend({
    'GET /rooms/r1': () => room.promise,
    'GET /rooms/r1?password=12%2034': () => ({ body: { _id: 'locked' } }),
    'GET /rooms/r1/resync': () => ({ status: 500 }),
    'GET /rooms/r1/watch/state': () => ({ body: { state: null } }),
  });
  const open = Promise.all([getRoom('r1'), getRoom('r1'), resyncRoom('r1'), resyncRoom('r1')]);
  expect(await getRoom('r1', '12 34')).toMatchObject({ _id: 'locked' });
  room.give({ body: { _id: 'r1' } });
  expect(new Set(await open).size).toBe(1);
  await Promise.all([getRoomWatchStateApi('r1'), getRoomWatchStateApi('r1')]);
  expect(requests(backend)).toEqual([
    'GET /rooms/r1',
    'GET /rooms/r1/resync',
    'GET /rooms/r1?password=12%2034',
    'GET /rooms/r1/watch/state',
  ]);
});

it.each([
  ['loads the room after a refused resync', 403, ['GET /rooms/r1/resync', 'GET /rooms/r1']],
  ['does not load the room after a failed resync if the server is busy', 503, ['GET /rooms/r1/resync']],
])('%s', async (_, status, expected) => {
  const backend = fakeBackend({
    'GET /rooms/r1/resync': () => ({ status }),
    'GET /rooms/r1': () => ({ body: { _id: 'r1' } }),
  });
  await resyncRoom('r1').catch(() => {});
  expect(requests(backend)).toEqual(expected);
});

it.each([
  ['nothing', null, 'INVALID_JSON'],
  ['an object that is not a room', { data: {} }, 'INVALID_JSON'],
  [
    'full records instead of user ids',
    { _id: 'r1', admins: ['a', { _id: 'b' }], subscribers: [{ userId: 'c' }, 7] },
    { admins: ['a', 'b'], subscribers: ['c', '7'] },
  ],
  ['an impossible number of seats', { _id: 'r1', maxSeats: 1e12, seatsArray: null }, { maxSeats: 0 }],
])('handles a response with %s when it loads a room', async (_, body, expected) => {
  fakeBackend({ 'GET /rooms/r1': () => ({ body }) });
  const outcome = await getRoom('r1').catch((error) => error.code);
  if (typeof expected === 'string') expect(outcome).toBe(expected);
  else expect(outcome).toMatchObject(expected);
});

describe('taking a seat', () => {
  const refusal = (code: string, message = 'No.') => ({ status: 403, body: { code, message } });
  const take = 'POST /rooms/r1/seats/3/take';
  const join = 'POST /rooms/r1/join';

  it.each([
    [
      'joins the room again if the server has removed the user',
      [refusal('NOT_IN_ROOM'), { body: { _id: 'r1', maxSeats: 9, seatsArray: [] } }],
      [take, join, take],
    ],
    [
      'joins the room again if only the message of the refusal asks for it',
      [refusal('X', 'Join the room first'), { body: null }],
      [take, join, take],
    ],
    [
      'reports the first refusal if the second attempt is refused, too',
      [refusal('NOT_IN_ROOM'), refusal('FULL')],
      [take, join, take],
    ],
    [
      'reports a lost response to the second attempt as lost',
      [refusal('NOT_IN_ROOM'), { status: 503, body: { code: 'LOST' } }],
      [take, join, take],
    ],
    ['does not join after any other refusal', [refusal('SEAT_LOCKED')], [take]],
    ['does not join after a refusal with similar words', [refusal('X', 'Asha is not in this room')], [take]],
  ])('%s', async (_, answers: Reply[], expected) => {
    const left: Reply[] = [...answers];
    const backend = fakeBackend({ [take]: () => left.shift()!, [join]: () => ({ body: {} }) });
    const outcome = await takeSeat('r1', 3).catch((error) => error.code);
    const first = answers[0]!.body as { code: string };
    const last = answers.at(-1)!;
    const errorCode = last.status === 503 ? 'LOST' : first.code;
    expect(outcome).toEqual(last.status ? errorCode : last.body);
    expect(requests(backend)).toEqual(expected);
  });
});

it('sends only the parameters that were given', async () => {
  const backend = fakeBackend({
    'GET /discovery/rooms': () => ({ status: 204 }),
    'GET /discovery/rooms?activeMusic=true&q=chai+%26+chat&limit=20': () => ({ body: [{ _id: 'a' }] }),
    'GET /rooms/r1/moderation-logs': () => ({ body: {} }),
    'GET /rooms/r1/banned': () => ({ body: [] }),
    'POST /rooms/r1/raise-hand': () => ({ status: 204 }),
    'GET /rooms/subscribed': () => ({ body: { rooms: 'none' } }),
  });
  expect(await searchRooms()).toEqual({ rooms: [], nextCursor: null });
  const filters = { limit: 20, q: 'chai & chat', region: 'ALL', activeMusic: true, friends: false };
  expect(await searchRooms(filters)).toEqual({ rooms: [{ _id: 'a' }], nextCursor: null });
  await getRoomModerationLogs('r1');
  await getBannedUsers('r1', { limit: 0 });
  expect(await getSubscribedRooms()).toEqual([]);
  await raiseHand('r1');
  expect(backend.calls.at(-1)!.headers).not.toHaveProperty('Content-Type');
  await raiseHand('r1', 0);
  expect(backend.calls.at(-1)!.body).toEqual({ seatIndex: 0 });
});

it('does not let a room id from a link lead to another endpoint', async () => {
  const backend = fakeBackend({ 'POST /rooms/..%2Fme%3Fx/leave': () => ({ status: 204 }) });
  await leaveRoom('../me?x');
  expect(requests(backend)).toEqual(['POST /rooms/..%2Fme%3Fx/leave']);
  await expect(leaveRoom('..')).rejects.toThrow('path segment');
});

it('fills in the fields that older servers leave out of the task board', async () => {
  const answers: [unknown, object][] = [
    [[], { roomId: 'r1', tasks: [], allCompleted: false, isOwner: true }],
    [
      {
        isOwner: false,
        tasks: [
          { key: 'k', id: 'i', title: 'T', completed: true },
          { key: '', id: 'i' },
        ],
      },
      { roomId: 'r1', allCompleted: false, isOwner: false },
    ],
  ];
  for (const [body, expected] of answers) {
    fakeBackend({ 'GET /rooms/r1/derized-tasks': () => ({ body }) });
    expect(await getDerizedTasks('r1')).toMatchObject(expected);
  }
  const { tasks } = await getDerizedTasks('r1');
  expect(tasks).toMatchObject([
    { id: 'k', description: 'T', target: 1, progress: 1, rewardGold: 0, claimed: false },
    { id: 'i', progress: 0, completed: false },
  ]);
  fakeBackend({
    'POST /rooms/r1/derized-tasks/k/claim': () => ({ body: { claimed: true, rewardGold: 500 } }),
  });
  expect(await claimDerizedTaskApi('r1', 'k')).toEqual({ success: true, grantedGold: 500, task: undefined });
});

it.each([
  [true, 'done'],
  [false, 'unknown'],
])(
  'after a lost response to a ban, checks that the user is banned, as a new warning may be a mute (banned: %s)',
  async (isBanned, outcome) => {
    jest.useFakeTimers();
    fakeBackend({
      'POST /moderation/temp-ban': () => ({ status: 504 }),
      'GET /moderation/users/u1/warnings': () => ({ body: [{ reason: 'Spam', createdAt: new Date() }] }),
      'GET /moderation/users/lookup?q=u1': () => ({ body: { userId: 'u1', banStatus: { isBanned } } }),
    });
    const ban = tempBanUser('u1', 1, 'Spam').then(
      () => 'done',
      () => 'unknown',
    );
    await jest.advanceTimersByTimeAsync(20_000);
    expect(await ban).toBe(outcome);
  },
);
