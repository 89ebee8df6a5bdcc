/** @jest-environment node */
import type { Moment, MomentComment } from '@/shared/wire/social';
import { createSandbox, type Sandbox } from '../server';
import { signedIn } from '../test-client';

/**
 * One sandbox serves all tests here, and those that sign in without a label share its world. What
 * one of them posts, likes or blocks is still there for the next.
 */
let sandbox: Sandbox;
beforeAll(async () => {
  sandbox = await createSandbox();
});
afterAll(() => sandbox.close());

type Person = Awaited<ReturnType<typeof signedIn>>;
interface Page<T> {
  items: T[];
  nextCursor: string | null;
}

/**
 * `more` is appended as it stands, so it has to begin with `&`.
 */
const feed = async (person: Person, tab: string, more = '') =>
  (await person.call<Page<Moment>>('GET', `/moments/feed?tab=${tab}&limit=20${more}`)).body;
/**
 * This looks at the first page of twenty only, so false can also mean that the moment stands
 * further down.
 */
const sees = async (person: Person, tab: string, id: string) =>
  (await feed(person, tab)).items.some(({ _id }) => _id === id);

test('shows a moment for friends only to friends, and no longer after a block', async () => {
  const [asha, ravi, kabir] = await Promise.all(
    ['asha', 'ravi', 'kabir'].map((name) => signedIn(sandbox, name)),
  );
  const post = { text: 'Only you', privacy: 'friends', imageUrls: [] };
  const { _id } = (await asha!.call<Moment>('POST', '/moments', post)).body;
  // Ravi is a friend and may see the moment, yet the trending tab must leave it out even for him.
  expect([await sees(ravi!, 'friends', _id), await sees(ravi!, 'trending', _id)]).toEqual([true, false]);
  // The status is 404 and not 403, so Kabir does not learn that the moment exists.
  expect((await kabir!.call('POST', `/moments/${_id}/like`)).status).toBe(404);
  await asha!.call('POST', `/me/blocked/${ravi!.userId}`);
  expect((await ravi!.call('GET', `/moments/${_id}`)).status).toBe(404);
});

test('continues the feed without gaps while its order changes, and filters it by country', async () => {
  const gurleen = await signedIn(sandbox, 'gurleen');
  const seen: string[] = [];
  // Null marks the last page and would end the loop before the first request, so the cursor starts
  // with another falsy value. That also keeps the parameter out of the first address.
  let cursor: string | null = '';
  while (cursor !== null) {
    const page = await feed(gurleen, 'trending', `&country=IN${cursor && `&cursor=${cursor}`}`);
    expect(page.items.every(({ authorCountry }) => authorCountry === 'IN')).toBe(true);
    seen.push(...page.items.map(({ _id }) => _id));
    cursor = page.nextCursor;
    // The like moves the last moment of the page. The next page must still begin after it.
    if (cursor) await gurleen.call('POST', `/moments/${seen.at(-1)}/like`);
  }
  // A page holds at most twenty moments, so more than forty prove that the loop has followed at
  // least two cursors.
  expect(seen.length).toBeGreaterThan(40);
  // A like may lift a moment past others, which then come a second time.
  expect(new Set(seen).size).toBeGreaterThan(seen.length - 3);
});

test('keeps replies in their thread, and deletes them with it', async () => {
  const [harpreet, mitali] = await Promise.all(['harpreet', 'mitali'].map((name) => signedIn(sandbox, name)));
  const { _id } = (await harpreet!.call<Moment>('POST', '/moments', { text: 'Dhol?' })).body;
  // For a comment that starts a thread, `parentId` is undefined and drops out of the JSON body.
  const say = async (person: Person, text: string, parentId?: string) =>
    (await person.call<MomentComment>('POST', `/moments/${_id}/comments`, { text, parentId })).body;
  const top = await say(mitali!, 'Always');
  const reply = await say(harpreet!, 'Tonight', top._id);
  // Mitali answers Harpreet's reply, but the new comment must hang on the top one, because threads
  // have a single level.
  expect(await say(mitali!, 'Yes', reply._id)).toMatchObject({ parentId: top._id });
  // The three are the top comment, the reply and the reply to that reply.
  expect((await feed(harpreet!, 'trending')).items[0]).toMatchObject({ _id, commentCount: 3 });
  // Harpreet did not write this comment. He may delete it because the moment is his, and both
  // replies have to go with it, which leaves the list empty.
  await harpreet!.call('DELETE', `/comments/${top._id}`);
  expect((await harpreet!.call<Moment>('GET', `/moments/${_id}`)).body.comments).toEqual([]);
});

test("hides comments of people whom the author has blocked, and refuses their replies to the author's comments", async () => {
  // The label gives this test a world of its own. In the shared one, Asha has blocked Ravi in the
  // first test, and here both have to see each other's moments.
  const [asha, farhan, ravi] = await Promise.all(
    ['asha', 'farhan', 'ravi'].map((name) => signedIn(sandbox, name, 'insult')),
  );
  const { body: moment } = await asha!.call<Moment>('POST', '/moments', { text: 'Sunday' });
  const say = (by: Person, text: string) =>
    by.call<MomentComment>('POST', `/moments/${moment._id}/comments`, { text });
  // This comment is written before the block. Afterwards it must be gone for Ravi as well, who has
  // blocked nobody.
  await say(farhan!, 'She is a thief');
  await say(asha!, 'Good morning');
  await asha!.call('POST', `/me/blocked/${farhan!.userId}`);
  const { items } = (await ravi!.call<Page<MomentComment>>('GET', `/moments/${moment._id}/comments`)).body;
  expect(items.map(({ text }) => text)).toEqual(['Good morning']);

  // Ravi's moment: Farhan must not reply to Asha's comment there.
  const { body: other } = await ravi!.call<Moment>('POST', '/moments', { text: 'Monday' });
  const { body: word } = await asha!.call<MomentComment>('POST', `/moments/${other._id}/comments`, {
    text: 'Hi',
  });
  const answer = { text: 'Thief', parentId: word._id };
  // Ravi has not blocked Farhan, so it is Asha's comment that is not found, not the moment.
  expect((await farhan!.call('POST', `/moments/${other._id}/comments`, answer)).status).toBe(404);
});

test('lets only the staff remove posts of others, and tells the author the reason without the note', async () => {
  const [zoya, meera, ishita] = await Promise.all(
    ['zoya', 'meera', 'ishita'].map((name) => signedIn(sandbox, name)),
  );
  const { _id } = (await zoya!.call<Moment>('POST', '/moments', { text: 'Buy my coins' })).body;
  // Without a reason, the key drops out of the JSON body, and the route sees that none was given.
  const remove = (person: Person, reason?: object) => person.call('DELETE', `/moments/${_id}`, { reason });
  // The first three attempts must fail and leave the moment in place. Otherwise the last one could
  // not find it and answer with 204.
  expect((await remove(ishita!, { category: 'spam' })).status).toBe(403);
  expect((await remove(meera!)).body.code).toBe('INVALID_CATEGORY');
  // A note of blanks counts as no note, and the category 'other' demands one.
  expect((await remove(meera!, { category: 'other', note: ' ' })).body.code).toBe('NOTE_REQUIRED');
  expect((await remove(meera!, { category: 'scam', note: 'Third time' })).status).toBe(204);
  const { items = [] } = (await zoya!.call('GET', '/notifications')).body;
  expect(items[0]).toMatchObject({ category: 'warning', body: expect.stringMatching(/Buy my coins.*Scam/) });
  // The whole record is searched, so the staff's note cannot slip through in some other field.
  expect(JSON.stringify(items[0])).not.toContain('Third time');
});
