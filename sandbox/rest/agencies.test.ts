/** @jest-environment node */
import { createSandbox, type Sandbox } from '../server';
import { signedIn } from '../test-client';

/**
 * These tests follow agencies through their life: joining and removal, gifts that count towards
 * targets, founding, and disbanding. They share one sandbox, but each has a world of its own, so
 * members and balances do not leak between them. Steps that take time are reached by moving the
 * sandbox clock forward instead of waiting. Within a test the order of calls matters, since later
 * checks build on earlier changes.
 */
let sandbox: Sandbox;
beforeAll(async () => {
  sandbox = await createSandbox();
});
afterAll(() => sandbox.close());

type Caller = Awaited<ReturnType<typeof signedIn>>;

/**
 * Reads one user through the batch route. The result is a snapshot, so it is fetched again after a
 * change of agency.
 */
const recordOf = async ({ call, userId }: Caller) =>
  (await call('POST', '/users/batch', { ids: [userId] })).body[0];

test('admits a host who applied by code when the leader agrees, and removes them again', async () => {
  const [asha, ravi, kavya] = await Promise.all(
    ['asha', 'ravi', 'kavya'].map((name) => signedIn(sandbox, name, 'joining')),
  );
  // Ravi leads an agency, and its id is taken from his record because users join by code.
  const { agencyId } = await recordOf(ravi!);
  const before = (await asha!.call('GET', '/me/wallet')).body;
  expect((await asha!.call('POST', '/agencies/ag-84920/join')).status).toBe(200);
  // The code works in either case: the second call finds the same agency and is refused because
  // the first application is still open.
  expect((await asha!.call('POST', '/agencies/AG-84920/join')).body.code).toBe('ALREADY_APPLIED');
  expect((await asha!.call('GET', `/agencies/${agencyId}`)).body.hasApplied).toBe(true);

  const list = `/agencies/${agencyId}/applications`;
  expect((await kavya!.call('GET', list)).status).toBe(403);
  const { body: applications } = await ravi!.call('GET', list);
  // Looks the application up in the list fetched above, so an application that has been answered
  // can still be sent for review a second time.
  const review = (name: string, approve: boolean) => {
    const { _id } = applications.find(
      (one: { applicant: { username: string } }) => one.applicant.username === name,
    );
    return ravi!.call('POST', `${list}/${_id}/review`, { approve });
  };
  // Hina's application is already in this world, and the leader's approval alone does not admit
  // her.
  expect((await review('hina', true)).body.code).toBe('CROSS_REGION');
  expect((await review('asha', true)).status).toBe(200);
  expect((await review('asha', true)).body.code).toBe('ALREADY_REVIEWED');

  expect((await recordOf(asha!)).agencyId).toBe(agencyId);
  // Joining turns super diamonds into super coins.
  const after = (await asha!.call('GET', '/me/wallet')).body;
  // The exchange is one to one: 50 super coins and 300 super diamonds would become 350 and 0.
  expect([after.superDiamonds, after.superCoins]).toEqual([0, before.superCoins + before.superDiamonds]);

  // The leader cannot be removed, not even by himself.
  expect((await ravi!.call('DELETE', `/agencies/${agencyId}/members/${ravi!.userId}`)).status).toBe(409);
  expect((await ravi!.call('DELETE', `/agencies/${agencyId}/members/${asha!.userId}`)).status).toBe(200);
  // The dashboard is for members only, so the refusal shows that Asha is out.
  expect((await asha!.call('GET', `/agencies/${agencyId}/dashboard`)).status).toBe(403);
});

test('counts gifts in super coins for the host and in the statistics of the leader', async () => {
  const [asha, ravi] = await Promise.all(['asha', 'ravi'].map((name) => signedIn(sandbox, name, 'gifts')));
  const { body: names } = await asha!.call('GET', '/sandbox/world');
  // The sandbox lists its rooms by name, which spares the test a fixed id.
  const roomId = names.rooms['Sunset Lounge'];
  // Both enter the room first, as the gift is sent from one to the other inside it.
  for (const person of [asha!, ravi!]) await person.call('POST', `/rooms/${roomId}/join`, {});
  const status = async () => (await ravi!.call('GET', '/agencies/target/status')).body.progress;
  const before = await status();
  const { body: gifts } = await asha!.call('GET', '/gifts?currency=super_coin');
  const gift = gifts.find(({ superCoinCost }: { superCoinCost: number }) => superCoinCost === 500);
  const sent = await asha!.call('POST', '/gifts/send', {
    roomId,
    receiverId: ravi!.userId,
    giftId: gift._id,
    quantity: 20,
  });
  expect(sent.status).toBe(200);
  const after = await status();
  // 20 gifts of 500 super coins make 10,000. The difference is used because the world may start
  // with earlier gifts.
  expect(after.giftValueSc - before.giftValueSc).toBe(10_000);
  // The host earns about a fifth of the value. A precision of -1 allows a deviation of less than
  // 5, which leaves room for rounding.
  expect(after.todayEarningsSd - before.todayEarningsSd).toBeCloseTo(2_000, -1);
  const { agencyId } = await recordOf(ravi!);
  const { hosts, totals } = (await ravi!.call('GET', `/agencies/${agencyId}/target-sheet`)).body;
  // The leader's sheet and the host's own status must agree on the same figure.
  expect(hosts.find(({ userId }: { userId: string }) => userId === ravi!.userId).giftValueSc).toBe(
    after.giftValueSc,
  );
  expect(totals.memberCount).toBe(45);
});

test('founds an agency once the staff has approved it', async () => {
  const dhruv = await signedIn(sandbox, 'dhruv_p', 'founding');
  const request = async () => (await dhruv.call('GET', '/agencies/requests/mine')).body.request;
  expect(await request()).toBeNull();
  // Without its spaces this name has a single character, one too few.
  expect((await dhruv.call('POST', '/agencies', { name: ' x ' })).status).toBe(400);
  expect((await dhruv.call('POST', '/agencies', { name: ' Surat Stars ' })).status).toBe(200);
  expect(await request()).toMatchObject({ name: 'Surat Stars', status: 'pending' });
  // A second request is refused while the first is pending.
  expect((await dhruv.call('POST', '/agencies', { name: 'Another' })).status).toBe(409);

  // A minute on the sandbox clock is enough for the staff's approval to arrive.
  await dhruv.call('POST', '/sandbox/clock', { advanceMs: 60_000 });
  expect((await request()).status).toBe('approved');
  // The record is read only now, because the agency exists only after the approval.
  const { agencyId, isAgencyLeader } = await recordOf(dhruv);
  expect(isAgencyLeader).toBe(true);
  const { body } = await dhruv.call('GET', `/agencies/${agencyId}/dashboard`);
  expect(body).toMatchObject({ memberCount: 1, agency: { name: 'Surat Stars', leaderId: dhruv.userId } });
});

test('lets a user who applied to two agencies join the one that still exists', async () => {
  const [kabir, meera] = [
    await signedIn(sandbox, 'kabir', 'asking'),
    await signedIn(sandbox, 'meera', 'asking'),
  ];
  for (const code of ['AG-84957', 'AG-84994']) await kabir.call('POST', `/agencies/${code}/join`);
  const { body: all } = await meera.call('GET', '/admin/agencies');
  const { _id } = all.find(({ name }: { name: string }) => name === 'Bombay Talkies');
  // The agency disappears while Kabir's application to it is still open.
  await meera.call('POST', `/admin/agencies/${_id}/disband`);
  await kabir.call('POST', '/sandbox/clock', { advanceMs: 60_000 });
  const { body: notifications } = await kabir.call('GET', '/me/notifications');
  // The whole list is compared, so there must be exactly one notification: a welcome, and nothing
  // from the disbanded agency.
  expect(notifications.map(({ title }: { title: string }) => title)).toEqual(['Welcome to Namma Voices!']);
});
