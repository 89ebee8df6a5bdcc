import { loadPushService } from './push';

const mockPhone = { status: 'undetermined', questions: 0 };
jest.mock('expo-notifications', () => ({
  getPermissionsAsync: async () => ({ ...mockPhone }),
  requestPermissionsAsync: async () => {
    mockPhone.questions += 1;
    return { status: 'denied' };
  },
}));

test('who refuses is not asked again at once, and may still allow it in the settings', async () => {
  const push = await loadPushService();
  expect(await Promise.all([push?.isAllowed(), push?.isAllowed()])).toEqual([false, false]);
  expect(await push?.isAllowed()).toBe(false);
  expect(mockPhone.questions).toBe(1);
  mockPhone.status = 'granted';
  expect(await push?.isAllowed()).toBe(true);
});
