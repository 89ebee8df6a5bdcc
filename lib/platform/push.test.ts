import { loadNoticeService } from './notice';
import { loadPushService } from './push';

const mockPhone = { status: 'undetermined', questions: 0 };
jest.mock('expo-notifications', () => ({
  getPermissionsAsync: async () => ({ ...mockPhone }),
  requestPermissionsAsync: async () => {
    mockPhone.questions += 1;
    return { status: 'denied' };
  },
}));

test('asks only once per run, but notices a permission that is given later in the settings', async () => {
  const push = await loadPushService();
  expect(await Promise.all([push?.isAllowed(), push?.isAllowed()])).toEqual([false, false]);
  expect(await push?.isAllowed()).toBe(false);
  // Each room asks, for the notification that keeps its sound alive.
  const notices = await loadNoticeService();
  await notices!.askPermission();
  expect(mockPhone.questions).toBe(1);
  mockPhone.status = 'granted';
  expect(await push?.isAllowed()).toBe(true);
});
