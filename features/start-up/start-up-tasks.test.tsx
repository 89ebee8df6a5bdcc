import { act, render } from '@testing-library/react-native';
import { router } from 'expo-router';
import { redirectSystemPath } from '@/app/+native-intent';
import { openRoom } from '@/features/room-session/open-room';
import { forgetPlayed, notePlayed } from '@/features/table-games/table-deeds';
import { useInAppToastStore } from '@/lib/alert';
import { getAssetKey, prefetchOnAppStart, refreshAssetManifest } from '@/lib/assets';
import { storage } from '@/lib/mmkv';
import { queryClient } from '@/lib/query-client';
import { accessToken, fakeBackend } from '@/scripts/jest/backend';
import { useAuthStore } from '@/store/auth.store';
import { INSTALL_ROOM_ID_KEY } from './install-referrer';
import { keepLink } from './linked-page';
import { useStartUpTasks } from './use-start-up-tasks';
// Imported in advance, as loading it on demand is slow on a busy machine.
import './tasks/start-up-tasks';

jest.mock('@/features/room-session/open-room', () => ({ openRoom: jest.fn() }));
jest.mock('@/lib/assets', () => ({
  refreshAssetManifest: jest.fn(async () => ({})),
  getAssetKey: jest.fn(() => 'key'),
  prefetchOnAppStart: jest.fn(),
  prefetchLoginEssentials: async () => {},
}));
jest.mock('@/features/wallet/play-billing', () => ({ restoreAndProcessPlayPurchases: async () => {} }));
jest.mock('./audio-mode', () => ({ configureAppAudioMode: async () => {} }));

jest.mock('expo-router', () => ({ router: { navigate: jest.fn() } }));

const BOOTSTRAP = 'GET /api/v1/bootstrap';
const ONBOARDING = 'GET /me/onboarding';
const onboarded = { [ONBOARDING]: () => ({ body: { needsLanguage: false, needsDateOfBirth: false } }) };

const pause = () => act(() => jest.advanceTimersByTimeAsync(600));
const signIn = (userId: string) =>
  useAuthStore.getState().setSession({ userId, accessToken: accessToken(), refreshToken: userId });

function Start({ userId }: { userId: string | null }) {
  useStartUpTasks(true, userId);
  return null;
}

test('downloads effects only for signed-in users', async () => {
  jest.useFakeTimers();
  fakeBackend({});
  const view = await render(<Start userId={null} />);
  await act(() => jest.advanceTimersByTimeAsync(20_000));
  expect(prefetchOnAppStart).not.toHaveBeenCalled();
  await view.rerender(<Start userId="asha" />);
  await act(() => jest.advanceTimersByTimeAsync(20_000));
  expect(prefetchOnAppStart).toHaveBeenCalled();
});

test('retries the asset catalogue and the key of encrypted files until they have loaded', async () => {
  jest.useFakeTimers();
  fakeBackend({});
  const refresh = jest.mocked(refreshAssetManifest).mockClear().mockResolvedValueOnce(null);
  const key = jest.mocked(getAssetKey).mockClear().mockReturnValueOnce('');
  await render(<Start userId="asha" />);
  await act(() => jest.advanceTimersByTimeAsync(200_000));
  expect(refresh).toHaveBeenCalledTimes(2);
  expect(key).toHaveBeenCalledTimes(2);
});

test('leads a new user into the room of the invitation once, after the first successful response', async () => {
  jest.useFakeTimers();
  let status = 500;
  const server = fakeBackend({
    ...onboarded,
    [BOOTSTRAP]: () => ({ status, body: { authenticated: true } }),
  });

  const view = await render(<Start userId={null} />);
  await pause();
  expect(server.callsOf(BOOTSTRAP)).toHaveLength(0);
  storage.set(INSTALL_ROOM_ID_KEY, 'r1');

  await signIn('asha');
  await view.rerender(<Start userId="asha" />);
  await signIn('ravi');
  await view.rerender(<Start userId="ravi" />);
  await pause();
  expect(server.callsOf(BOOTSTRAP)).toHaveLength(1);
  expect(openRoom).not.toHaveBeenCalled();

  // The record is requested again by itself.
  status = 200;
  await act(() => jest.advanceTimersByTimeAsync(2_000));
  expect(openRoom).toHaveBeenCalledTimes(1);
  for (const userId of [null, 'ravi', null, 'ravi']) {
    await view.rerender(<Start userId={userId} />);
    await pause();
  }
  expect(jest.mocked(openRoom).mock.calls).toEqual([['r1']]);
});

test('follows the latest link after the first steps, even if they were interrupted, but not for the next user', async () => {
  jest.useFakeTimers();
  const open = jest.mocked(openRoom).mockClear();
  let needsLanguage = true;
  fakeBackend({
    [ONBOARDING]: () => ({ body: { needsLanguage, needsDateOfBirth: false } }),
    [BOOTSTRAP]: () => ({ body: { authenticated: true } }),
  });
  keepLink('https://tavrio.app/wallet');
  keepLink('https://tavrio.app/rooms/r1');
  await signIn('zoya');
  const view = await render(<Start userId="zoya" />);
  await pause();
  expect(redirectSystemPath({ path: 'tavrio://rooms/r2' })).toBeNull();
  // Android may build the screens anew meanwhile, for example for larger letters.
  const rebuilt = await render(<Start userId="zoya" />);
  await pause();
  await rebuilt.unmount();
  expect(storage.getString(INSTALL_ROOM_ID_KEY)).toBe('r2');

  needsLanguage = false;
  await act(() => queryClient.refetchQueries({ queryKey: ['onboarding', 'zoya'] }));
  await pause();
  expect(open.mock.calls).toEqual([['r2']]);
  expect(redirectSystemPath({ path: 'tavrio://wallet' })).toBe('tavrio://wallet');
  expect(router.navigate).not.toHaveBeenCalled();

  // Omar signs out in the middle of the first steps.
  needsLanguage = true;
  keepLink('https://tavrio.app/rooms/r3');
  await signIn('omar');
  await view.rerender(<Start userId="omar" />);
  await pause();
  await view.rerender(<Start userId={null} />);
  await pause();
  expect(storage.getString(INSTALL_ROOM_ID_KEY)).toBeUndefined();
});

test('tells a user whose application was ended during a match that the match continues', async () => {
  jest.useFakeTimers();
  const match = { _id: 'm1', gameType: 'carrom', roomId: 'A', status: 'active' };
  fakeBackend({ ...onboarded, 'GET /games/table/active': () => ({ body: { match } }) });
  await signIn('asha');
  notePlayed('carrom', 'm1');
  await render(<Start userId="asha" />);
  await pause();
  expect(useInAppToastStore.getState().currentToast?.title).toBe('You are still at a Carrom table.');
  forgetPlayed('carrom');
});
