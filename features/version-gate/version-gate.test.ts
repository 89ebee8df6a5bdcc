/*
 * Checks how policies are loaded, how an overdue version is blocked offline, and what the
 * countdown says. The installed version and the time are fixed. The offline tests store a policy
 * with `rememberPolicy`, then pass a later `now` to `offlinePolicy` instead of moving a clock.
 */
import { APP_BUILD, APP_VERSION } from '@/lib/app-version';
import { secureStore } from '@/lib/platform/secure-store';
import { fakeBackend } from '@/scripts/jest/backend';
import { countdownText } from './card/update-texts';
import { askForPolicy, isBlocking, offlinePolicy, rememberPolicy } from './version-policy';

// Jest lifts this call above the imports, so version-policy also compares against 2.10.1.
jest.mock('@/lib/app-version', () => ({ APP_VERSION: '2.10.1', APP_BUILD: '7' }));

const NOW = Date.parse('2026-12-23T12:00:00Z');
const HOUR = 3_600_000;
const at = (ms: number) => new Date(NOW + ms).toISOString();

test('blocks after a response of the older endpoint, which has no `updateStatus`', async () => {
  const query = `?platform=android&version=${APP_VERSION}&build=${APP_BUILD}`;
  fakeBackend({
    // The first address fails, so `askForPolicy` goes on to the second.
    [`GET /system-config/app-version${query}`]: () => ({ status: 500 }),
    [`GET /app/config${query}`]: () => ({ body: { status: 'update_required' } }),
  });
  const policy = await askForPolicy();
  expect(isBlocking(policy)).toBe(true);
});

// 2.9.4 counts as installed because the parts are compared as numbers: 10 is more than 9. Compared
// as text, it would be the later version.
test.each([
  ['the update', `v${APP_VERSION}`],
  ['a later one', '2.9.4'],
])('blocks an overdue version without a connection, until %s is installed', async (_, target) => {
  const pending = { updateStatus: 'update_available', releaseId: 'r9', deadlineAt: at(HOUR) } as const;
  // 9.0.0 is above 2.10.1, so this policy isn't dropped as installed.
  await rememberPolicy({ ...pending, targetVersion: '9.0.0' });
  expect(await offlinePolicy(NOW)).toBe('unchanged');
  expect(isBlocking((await offlinePolicy(NOW + 2 * HOUR)) as never)).toBe(true);

  await secureStore.set('tavrio_version_gate_target_version', target);
  expect(await offlinePolicy(NOW + 2 * HOUR)).toBeNull();
  // The call before has cleared the stored values, so nothing is left to decide on.
  expect(await offlinePolicy(NOW + 2 * HOUR)).toBe('unchanged');
});

// Were the deadline of r1 kept, it would have passed by now and would block r2.
test('drops the deadline of an earlier release if the new one has none', async () => {
  await rememberPolicy({ updateStatus: 'update_available', releaseId: 'r1', deadlineAt: at(HOUR) });
  await rememberPolicy({ updateStatus: 'update_available', releaseId: 'r2' });
  expect(await offlinePolicy(NOW + 2 * HOUR)).toBe('unchanged');
});

test.each([
  [5 * HOUR + 1, 'Update required in 5 hours'],
  [1.5 * HOUR, 'Update required in 1 hour 30 mins'],
  [30_000, 'Update required in 1 minutes'],
  [0, 'Grace period ended'],
])('%d ms before the deadline, the countdown says: %s', (left, text) => {
  expect(countdownText(at(left), NOW)).toBe(text);
});

test('shows no countdown for an invalid deadline', () => {
  expect(countdownText('soon', NOW)).toBeNull();
});
