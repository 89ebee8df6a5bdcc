/*
 * Tests the list of trusted devices with a fake backend: a failed load must not look like an empty
 * list, and forgetting a device must send the right request. The stored token of this phone may be
 * deleted only if the forgotten device is this phone. `open` starts each test without cached
 * queries.
 */
import { QueryClientProvider } from '@tanstack/react-query';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { useDialogStore } from '@/lib/alert';
import { getDeviceId } from '@/lib/device-id';
import { queryClient } from '@/lib/query-client';
import { fakeBackend, type Reply } from '@/scripts/jest/backend';
import { getStoredDeviceToken, setTrustedDeviceData } from '@/store/auth.store';
import { TrustedDevicesScreen } from './trusted-devices-screen';

jest.mock(
  'react-native-safe-area-context',
  () => require('react-native-safe-area-context/jest/mock').default,
);

const times = { createdAt: '2026-01-05T10:00:00Z', lastUsedAt: '2026-02-05T10:00:00Z' };
/**
 * The first entry carries the id of this phone, the second a foreign one and no label. The slash
 * in `one/1` shows whether the id is encoded in the path: it must arrive as `one%2F1`.
 */
const devices = () => [
  { id: 'one/1', deviceId: getDeviceId(), label: 'This one', ...times },
  { id: 'two', deviceId: 'elsewhere', ...times },
];

const open = () => {
  // The query client is shared, so a list from an earlier test could otherwise appear before the
  // new reply.
  queryClient.clear();
  return render(
    <QueryClientProvider client={queryClient}>
      <TrustedDevicesScreen />
    </QueryClientProvider>,
  );
};

test('does not show an empty list when loading has failed', async () => {
  let answer: Reply = { status: 403, body: { message: 'Broken' } };
  fakeBackend({ 'GET /me/trusted-devices': () => answer });
  await open();
  const nothing = 'No trusted devices registered.';
  expect(await screen.findByText('Unable to Load')).toBeVisible();
  // The error and the empty text exclude each other: nothing is known about the devices yet.
  expect(screen.queryByText(nothing)).toBeNull();

  answer = { body: [] };
  await fireEvent.press(screen.getByText('Try Again'));
  expect(await screen.findByText(nothing)).toBeVisible();
});

test.each([
  ['this phone also deletes its stored token', 0, '/me/trusted-devices/one%2F1', null],
  ["another phone keeps this phone's token", 1, '/me/trusted-devices/two', 'token'],
])('forgetting %s', async (_case, index, path, tokenLeft) => {
  await setTrustedDeviceData('token');
  // Here the list is wrapped in `devices`, while the test above replies with a bare array.
  const backend = fakeBackend({
    'GET /me/trusted-devices': () => ({ body: { devices: devices() } }),
    [`DELETE ${path}`]: () => ({ status: 204, body: '' }),
  });
  await open();
  // The buttons follow the order of the list, so the index picks the device.
  await fireEvent.press((await screen.findAllByText('Forget this device'))[index]!);
  await act(async () => useDialogStore.getState().currentDialog?.buttons[1]?.onPress?.());
  await act(async () => {});
  expect(backend.callsOf(`DELETE ${path}`)).toHaveLength(1);
  expect(useDialogStore.getState().currentDialog?.title).toBe('Device Removed');
  expect(await getStoredDeviceToken()).toBe(tokenLeft);
});
