// Requests that set a state must take effect at each press, even if the responses to earlier ones were lost.
import { blockUser, unblockUser } from '@/features/friends/api';
import { createSandbox, type Sandbox } from '@/sandbox/server';
import { signedIn } from '@/sandbox/test-client';
import { httpFetch } from '@/sandbox/test-fetch';
import { useAuthStore } from '@/store/auth.store';
import { banFromRoom, kickUserFromRoom, unbanFromRoom } from './api';

let sandbox: Sandbox;
/**
 * Read after the sandbox has answered, so a request that is "lost" has still taken effect there.
 */
let isLost = false;
beforeAll(async () => {
  sandbox = await createSandbox();
  globalThis.fetch = (async (address: string, init: object) => {
    // Swaps the scheme and host of the address for the sandbox's and keeps the path and query.
    const answer = await httpFetch(sandbox.url + address.replace(/^[a-z]+:\/\/[^/]+/, ''), init);
    if (isLost) throw new TypeError('Failed to fetch');
    return answer;
  }) as unknown as typeof fetch;
});
afterAll(() => sandbox.close());

/**
 * How long a kick keeps a user out: 300,000 ms.
 */
const KICKED_MS = 5 * 60_000;

// A row's three deeds shut the user out, let them in and shut them out again. The first and third
// are the same request, which is what could be mistaken for a repeat.
test.each<[what: string, who: string, deedsOn: (id: string, roomId: string) => (() => unknown)[]]>([
  [
    'blocked, unblocked and blocked',
    'ravi',
    (id) => [() => blockUser(id), () => unblockUser(id), () => blockUser(id)],
  ],
  [
    'banned, let in and banned',
    'kavya',
    (id, room) => [() => banFromRoom(room, id), () => unbanFromRoom(room, id), () => banFromRoom(room, id)],
  ],
  [
    'kicked, and five minutes later kicked',
    'dhruv_p',
    (id, room) => [
      () => kickUserFromRoom(room, id),
      () => sandbox.world().clock.set(sandbox.world().now() + KICKED_MS),
      () => kickUserFromRoom(room, id),
    ],
  ],
])('keeps out a user who was %s again', async (_, who, deedsOn) => {
  const asha = await signedIn(sandbox, 'asha');
  const guest = await signedIn(sandbox, who);
  // The imported request functions act as the signed-in user of this store, so the deeds are
  // Asha's, while `guest` joins through a client of their own.
  await useAuthStore.getState().setSession(asha.session);
  const { room } = (await asha.call('GET', '/rooms/mine')).body;
  const enter = async () => (await guest.call('POST', `/rooms/${room._id}/join`, {})).status;
  const answers = [await enter()];
  for (const [index, deed] of deedsOn(guest.userId, room._id).entries()) {
    // The first two deeds lose their responses; the third gets its answer. Moving the clock sends
    // no request, so the flag doesn't affect it.
    isLost = index < 2;
    // A lost response rejects, which is expected here. What counts is whether the guest can enter
    // afterwards.
    await Promise.resolve(deed()).catch(() => {});
    answers.push(await enter());
  }
  // One status from before the deeds and one after each. If the third deed were taken for a repeat
  // of the first, the last status would be 200.
  expect(answers).toEqual([200, 403, 200, 403]);
});
