import { fakeBackend } from '@/scripts/jest/backend';
import { banUser, listWithdrawalRequests, searchAdminUsersPaged, setOfficialTier } from './api';

test('pages the users itself if the server sends all of them at once', async () => {
  const everybody = Array.from({ length: 45 }, (_, place) => ({ _id: String(place + 1) }));
  const page = { users: [{ _id: 'x' }], total: 900 };
  fakeBackend({
    'GET /admin/users?q=a%20b&page=3&pageSize=20': () => ({ body: everybody }),
    'GET /admin/users?q=&page=1&pageSize=20': () => ({ body: page }),
  });
  const third = await searchAdminUsersPaged('a b', 3);
  expect(third.users?.map(({ _id }) => _id)).toEqual(['41', '42', '43', '44', '45']);
  expect(third).toMatchObject({ total: 45, page: 3, pageSize: 20 });
  expect(await searchAdminUsersPaged()).toEqual(page);
});

test('encodes typed ids in paths, and leaves out unset fields', async () => {
  const backend = fakeBackend({
    'POST /admin/users/someone%2Fban%3F/official-tier': () => ({ status: 204 }),
    'POST /admin/users/u1/ban': () => ({ status: 204 }),
    'GET /admin/withdrawals?status=pending,approved': () => ({ body: [] }),
  });
  await setOfficialTier('someone/ban?', null);
  await banUser('u1', 'Fraud');
  await listWithdrawalRequests(['pending', 'approved']);
  expect(backend.calls.map(({ body }) => body)).toEqual([
    { tier: null },
    { banType: 'permanent', reason: 'Fraud' },
    undefined,
  ]);
});
