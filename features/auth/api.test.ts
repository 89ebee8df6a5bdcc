/*
 * Feeds getTrustedDevices a bare list, a wrapped list and two empty answers, and checks the
 * defaults it fills in.
 */
import { getDeviceId } from '@/lib/device-id';
import { fakeBackend } from '@/scripts/jest/backend';
import { getTrustedDevices } from './api';

test('reads trusted devices from both formats of the response', async () => {
  const dates = { createdAt: '2025-01-01', lastUsedAt: '2025-02-01' };
  // Has no isCurrent, so the matching device id must make it true.
  const here = { id: '1', deviceId: getDeviceId(), ...dates };
  // The second entry shares this phone's id but says false: the server's word must win over the
  // comparison.
  const devices = [
    here,
    { ...here, id: '2', isCurrent: false },
    { id: '3', deviceId: 'x', label: 'Old', ...dates },
  ];
  const expected = [
    { ...here, label: '', isCurrent: true },
    { ...here, id: '2', label: '', isCurrent: false },
    { id: '3', deviceId: 'x', label: 'Old', isCurrent: false, ...dates },
  ];
  for (const [body, result] of [
    [devices, expected],
    [{ devices }, expected],
    [{ devices: null }, []],
    [null, []],
  ]) {
    fakeBackend({ 'GET /me/trusted-devices': () => ({ body }) });
    expect(await getTrustedDevices()).toEqual(result);
  }
});
