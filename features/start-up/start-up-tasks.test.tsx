import { act, render } from '@testing-library/react-native';
import { openRoom } from '@/features/room-session/open-room';
import { getAssetKey, prefetchOnAppStart, refreshAssetManifest } from '@/lib/assets';
import { storage } from '@/lib/mmkv';
import { accessToken, fakeBackend } from '@/scripts/jest/backend';
import { useAuthStore } from '@/store/auth.store';
import { INSTALL_ROOM_ID_KEY } from './install-referrer';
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

const BOOTSTRAP = 'GET /api/v1/bootstrap';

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
  storage.set(INSTALL_ROOM_ID_KEY, 'r1');
  let status = 500;
  const server = fakeBackend({ [BOOTSTRAP]: () => ({ status, body: { authenticated: true } }) });
  const pause = () => act(() => jest.advanceTimersByTimeAsync(600));

  const view = await render(<Start userId={null} />);
  await pause();
  expect(server.callsOf(BOOTSTRAP)).toHaveLength(0);

  for (const userId of ['asha', 'ravi']) {
    await useAuthStore.getState().setSession({ userId, accessToken: accessToken(), refreshToken: userId });
    await view.rerender(<Start userId={userId} />);
  }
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
