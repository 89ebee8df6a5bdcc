import { onlineManager } from '@tanstack/react-query';
import { AppState, Linking } from 'react-native';
import { useInAppToastStore } from '@/lib/alert';
import { navigateWithHomeBeneath } from '@/lib/navigation';
import type { PushData, PushMessage } from '@/lib/platform/push';
import { accessToken, fakeBackend, later } from '@/scripts/jest/backend';
import { settle } from '@/scripts/jest/waiting';
import { useAuthStore } from '@/store/auth.store';
import { setupNotificationHandlers, setupPushNotifications } from './push';

const mockPush = {
  saveChannel: jest.fn(async () => {}),
  isAllowed: jest.fn(async () => true),
  getToken: jest.fn(async () => 'phone-1'),
  clearList: jest.fn(async () => {}),
  onForegroundMessage: jest.fn<void, [(message: PushMessage) => boolean]>(),
  onTap: jest.fn<void, [(data: PushData) => void]>(),
};
jest.mock('@/lib/platform/push', () => ({
  pushProjectId: () => 'project',
  isGenericHostClient: () => false,
  loadPushService: async () => mockPush,
}));
jest.mock('@/lib/navigation', () => ({
  ...jest.requireActual('@/lib/navigation'),
  navigateWithHomeBeneath: jest.fn(),
}));

const signIn = async (userId: string) => {
  await useAuthStore.getState().setSession({ userId, accessToken: accessToken(), refreshToken: userId });
  await settle();
};
const backend = () =>
  fakeBackend({
    'POST /me/push-token': () => ({ status: 204 }),
    'DELETE /me/push-token': () => ({ status: 204 }),
  });
const tokenCalls = ({ calls }: ReturnType<typeof fakeBackend>) =>
  calls.filter(({ path }) => path === '/me/push-token').map(({ method, body }) => [method, body]);

test('registers the phone at the sign-in, and removes it at the sign-out', async () => {
  const server = backend();
  await signIn('asha');
  await useAuthStore.getState().logout();
  expect(tokenCalls(server)).toEqual([
    ['POST', { token: 'phone-1', platform: 'android' }],
    ['DELETE', { token: 'phone-1' }],
  ]);
});

test('does not register a phone without permission, or if the user signs out while asked for it', async () => {
  const server = backend();
  mockPush.isAllowed.mockResolvedValueOnce(false);
  await signIn('asha');
  const answer = later<boolean>();
  mockPush.isAllowed.mockReturnValueOnce(answer.promise);
  const setup = setupPushNotifications();
  await useAuthStore.getState().logout();
  answer.give(true);
  await setup;
  expect(tokenCalls(server).filter(([method]) => method === 'POST')).toEqual([]);
});

test('removes the messages of the user who signs out from the list, even if no token comes', async () => {
  backend();
  mockPush.isAllowed.mockResolvedValueOnce(false);
  await signIn('asha');
  mockPush.clearList.mockClear();
  mockPush.getToken.mockReturnValueOnce(new Promise(() => {}));
  jest.useFakeTimers();
  const signOut = useAuthStore.getState().logout();
  await jest.advanceTimersByTimeAsync(5_000);
  await signOut;
  jest.useRealTimers();
  expect(mockPush.clearList).toHaveBeenCalledTimes(1);
  expect(useAuthStore.getState().userId).toBeNull();
});

test('registers the phone when the user returns from the settings, and has allowed messages there', async () => {
  const listeners = jest.mocked(AppState.addEventListener).mock.calls;
  const server = backend();
  mockPush.isAllowed.mockResolvedValueOnce(false);
  await signIn('asha');
  expect(tokenCalls(server)).toEqual([]);
  for (const [, listen] of listeners) listen('active');
  await settle();
  expect(tokenCalls(server)).toEqual([['POST', { token: 'phone-1', platform: 'android' }]]);
});

test('registers the phone once the network is back, if it was missing at the sign-in', async () => {
  const server = backend();
  await useAuthStore.getState().logout();
  server.calls.length = 0;
  mockPush.getToken.mockRejectedValueOnce(new Error('SERVICE_NOT_AVAILABLE'));
  await signIn('asha');
  expect(tokenCalls(server)).toEqual([]);
  for (const isOnline of [false, true, false, true]) onlineManager.setOnline(isOnline);
  await settle();
  expect(tokenCalls(server)).toEqual([['POST', { token: 'phone-1', platform: 'android' }]]);
});

test('shows a push in the foreground as a toast, and a tap opens its link, but no website', async () => {
  const openURL = jest.spyOn(Linking, 'openURL').mockResolvedValue(true);
  setupNotificationHandlers();
  await settle();
  const present = mockPush.onForegroundMessage.mock.calls[0]![0];
  expect(present({ title: 'Ravi', body: 'Hi', data: { type: 'dm' } })).toBe(true);
  expect(useInAppToastStore.getState().currentToast).toMatchObject({ title: 'Ravi', body: 'Hi' });

  const tap = mockPush.onTap.mock.calls[0]![0];
  tap({ url: 'https://example.com' });
  tap({ deepLink: 'tavrio://wallet' });
  tap({ type: 'friend' });
  openURL.mockRejectedValueOnce(new Error('Nobody opens this'));
  tap({ url: 'tavrio://rooms/7' });
  await settle();
  expect(openURL.mock.calls.flat()).toEqual([
    'tavrio://wallet',
    'tavrio://friends?requests=true',
    'tavrio://rooms/7',
  ]);
  expect(navigateWithHomeBeneath).toHaveBeenCalledWith('/rooms/7');
});
