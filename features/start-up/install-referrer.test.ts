import { storage } from '@/lib/mmkv';
import {
  attributeInstallReferrerIfPending,
  INSTALL_INVITE_CODE_KEY,
  parseReferrerParams,
} from './install-referrer';

test.each([
  ['utm_source=x&tavrio_invite=ASHA-7&tavrio_room=r_1&y=2', 'ASHA-7', 'r_1'],
  ['utm%3Dx%26tavrio_invite%3DASHA%26tavrio_room%3Dr1', 'ASHA', 'r1'],
  ['tavrio_invite%253DASHA%26x%3D1', 'ASHA', undefined],
  [`tavrio_invite=${'a'.repeat(33)}&tavrio_room=${'b'.repeat(64)}`, undefined, 'b'.repeat(64)],
  ['tavrio_invite=A/../B', undefined, undefined],
  ['not_tavrio_invite=A', undefined, undefined],
  ['tavrio_invite=A%3D%E0%A4%A', undefined, undefined],
  [undefined, undefined, undefined],
])('finds in the referrer %s the invite code %s and the room %s', (referrer, inviteCode, roomId) => {
  expect(parseReferrerParams(referrer)).toEqual({ ...(referrer && { inviteCode, roomId }) });
});

test('asks the server to credit the inviter until it gives a final answer', async () => {
  storage.set(INSTALL_INVITE_CODE_KEY, 'ASHA');
  const request = jest
    .fn()
    .mockRejectedValueOnce(new Error('offline'))
    .mockResolvedValueOnce({ attributed: false, reason: 'LATER' })
    .mockResolvedValueOnce({ reason: 'ACCOUNT_NOT_NEW' });
  jest.spyOn(console, 'warn').mockImplementation(() => {});
  const attempts = [];
  for (let i = 0; i < 4; i += 1) attempts.push(await attributeInstallReferrerIfPending(request));
  expect(attempts).toEqual([false, false, true, true]);
  expect(request).toHaveBeenCalledTimes(3);
});
