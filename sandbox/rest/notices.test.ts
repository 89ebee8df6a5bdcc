/** @jest-environment node */
// People are notified once of what concerns them, with a link to the right screen.
import { DEFAULT_TOPUP_PACKS } from '@/shared/top-up-packs';
import type { NotificationRecord } from '@/shared/wire/notification';
import { createSandbox, type Sandbox } from '../server';
import { signedIn } from '../test-client';

/**
 * The sandbox is shared, but each case runs in a world labelled with its own name, so the deeds of
 * one leave no notifications in another.
 */
let sandbox: Sandbox;
beforeAll(async () => {
  sandbox = await createSandbox();
});
afterAll(() => sandbox.close());

/**
 * The method stands last because most requests here are POST, which is what `as` fills in when it
 * is left out.
 */
type Do = (path: string, body?: object, method?: string) => Promise<{ body: Record<string, string> }>;

interface Scene {
  /** Returns a function that sends requests as this user. */
  as: (name: string) => Promise<Do>;
  /**
   * The ids of all people in the world, by username.
   */
  ids: Record<string, string>;
  /**
   * A room that Asha owns, which is why the deeds in it are done as her.
   */
  roomId: string;
}

const ADJUSTMENT = { coins: -5, reason: 'Refund', idempotencyKey: 'once' };

/**
 * Things that are done to Ravi. Those that can be repeated are done several times, to test that only one
 * notification is sent. `text` is its title, its body or its category.
 */
const DEEDS: Record<
  string,
  [deed: (scene: Scene) => Promise<unknown>, text: string, link: RegExp | undefined]
> = {
  'made admin of a room': [
    async ({ as, ids, roomId }) => {
      const owner = await as('asha');
      // The letters mean nothing. The loop runs once for each, so 'ab' repeats a request twice and
      // 'abc' three times.
      for (const _ of 'ab') await owner(`/rooms/${roomId}/admins`, { targetUserId: ids.ravi, isAdmin: true });
    },
    'You are now an admin of “Sunset Lounge”.',
    /rooms/,
  ],
  'banned from a room': [
    async ({ as, ids, roomId }) => {
      const owner = await as('asha');
      for (const _ of 'ab') await owner(`/rooms/${roomId}/ban`, { targetUserId: ids.ravi });
    },
    'You can no longer enter “Sunset Lounge”.',
    undefined,
  ],
  'invited into a room': [
    async ({ as, ids, roomId }) => {
      const owner = await as('asha');
      for (const _ of 'abc') await owner(`/rooms/${roomId}/invite`, { targetUserId: ids.ravi });
    },
    'room_invite',
    /rooms/,
  ],
  'followed, again and again': [
    async ({ as, ids }) => {
      const farhan = await as('farhan');
      // Each round unfollows first, so that every follow is a new one and not a repeat without
      // effect. Three real follows must still give one notification.
      for (const _ of 'abc') {
        await farhan(`/follows/${ids.ravi}`, undefined, 'DELETE');
        await farhan(`/follows/${ids.ravi}`);
      }
    },
    'follow',
    /user/,
  ],
  'put into a group': [
    async ({ as, ids }) => (await as('asha'))('/groups', { name: 'Crew', memberIds: [ids.ravi] }),
    'Asha added you to the group “Crew”.',
    /groups/,
  ],
  'named in a moment': [
    async ({ as }) => (await as('asha'))('/moments', { text: 'Chai with @ravi.' }),
    'Asha mentioned you',
    /moments/,
  ],
  'answered, and named in the answer': [
    async ({ as }) => {
      const { body: moment } = await (await as('asha'))('/moments', { text: 'Chai?' });
      const { body: said } = await (await as('ravi'))(`/moments/${moment._id}/comments`, { text: 'Yes' });
      // This comment gives two grounds for a notification, since it answers Ravi and names him.
      // Only the one about the reply may arrive.
      const answer = { text: '@ravi Come', parentId: said._id };
      await (await as('asha'))(`/moments/${moment._id}/comments`, answer);
    },
    'Asha replied to your comment',
    /moments/,
  ],
  'sold coins by a merchant': [
    async ({ as, ids }) => {
      // Both transfers below carry this same idempotency key, so the second is a repeat of the
      // first sale and not another one.
      const sale = { targetUserId: ids.ravi, packId: DEFAULT_TOPUP_PACKS[0]?.id, idempotencyKey: 'once' };
      const mitali = await as('mitali');
      // The transfer takes the token from the preview, so the preview has to be requested first.
      const { quoteToken } = (await mitali('/merchant/transfer-preview', sale)).body;
      for (const _ of 'ab') await mitali('/merchant/transfer-package', { ...sale, quoteToken });
    },
    `${DEFAULT_TOPUP_PACKS[0]?.displayName} has arrived`,
    /wallet/,
  ],
  'reported for a voice greeting': [
    async ({ as, ids }) => {
      // Ravi needs a greeting before anybody can report it.
      await (await as('ravi'))('/users/me/voice-bio', { audio: btoa('ID3 hello') }, 'PUT');
      for (const name of ['asha', 'meera', 'farhan', 'gurleen'])
        await (await as(name))(`/users/${ids.ravi}/voice-bio/report`, { reason: 'Rude' });
      // The profile is read as Asha, because it matters what others get to see. The notification
      // alone would not prove that the greeting is gone.
      const { body } = await (await as('asha'))(`/users/${ids.ravi}`, undefined, 'GET');
      expect(body.voiceBio).toBeUndefined();
    },
    'Your voice greeting is hidden',
    /profile/,
  ],
  'corrected by the staff': [
    async ({ as, ids }) => (await as('meera'))(`/admin/users/${ids.ravi}/wallet-adjustment`, ADJUSTMENT),
    'Your balance was corrected',
    /wallet/,
  ],
};

test.each(Object.entries(DEEDS))('notifies a user once who was %s', async (name, [deed, text, link]) => {
  // Only letters, digits and underscores stay in the label: 'banned from a room' becomes
  // 'bannedfromaroom'.
  const label = name.replace(/\W/g, '');
  const world = sandbox.world(label);
  const ids = Object.fromEntries([...world.people.values()].map((person) => [person.username, person.id]));
  const room = [...world.rooms.values()].find(({ ownerId }) => ownerId === ids.asha)!;
  // Nobody can be invited into the room they are in.
  room.occupants.delete(ids.ravi!);
  // Each person signs in once per case. A deed that calls `as` again for the same name gets the
  // same session.
  const phones = new Map<string, Awaited<ReturnType<typeof signedIn>>['call']>();
  const as = async (username: string): Promise<Do> => {
    const call = phones.get(username) ?? (await signedIn(sandbox, username, label)).call;
    phones.set(username, call);
    return (path, body, method = 'POST') => call(method, path, body);
  };
  // The list is fetched over the route as Ravi, not read from the world, so the test sees what his
  // screen would get.
  const notices = async (): Promise<NotificationRecord[]> =>
    (await (await as('ravi'))('/me/notifications', undefined, 'GET')).body as never;
  // Ravi may have notifications from the start, so only the difference counts.
  const before = (await notices()).length;
  await deed({ as, ids, roomId: room.id });
  const all = await notices();
  // The newest stand first. With 4 before and 5 afterwards, `slice(0, 1)` leaves the one that the
  // deed has caused.
  const newNotices = all.slice(0, all.length - before);
  // The expected list has a single entry, so a second notification fails the test just as none
  // does. The text may match the category, the title or the body.
  expect(newNotices.map(({ category, title, body }) => [category, title, body])).toEqual([
    expect.arrayContaining([text]),
  ]);
  // A deed without a link must give a notification without one: somebody banned from a room is not
  // led back to it.
  if (link) expect(newNotices[0]?.deepLink).toMatch(link);
  else expect(newNotices[0]?.deepLink).toBeUndefined();
});
