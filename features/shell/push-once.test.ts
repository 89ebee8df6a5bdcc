import { router } from 'expo-router';
import { followScreen } from './push-once';

const mockPushed: unknown[] = [];
const mockReplace = jest.fn();
jest.mock('expo-router', () => ({
  router: { push: (href: unknown) => mockPushed.push(href), replace: (href: unknown) => mockReplace(href) },
}));

beforeEach(() => {
  jest.useFakeTimers();
  mockPushed.length = 0;
  // Forgets the push of the previous test.
  followScreen();
  followScreen();
});
afterEach(() => jest.useRealTimers());

test('a double tap opens a screen once, even if the phone was busy and handles both taps together', () => {
  router.push('/settings');
  router.push('/settings');
  expect(mockPushed).toEqual(['/settings']);
});

test('a double tap opens a screen once if building and drawing the screen take long', () => {
  router.push('/settings');
  jest.advanceTimersByTime(3000);
  followScreen();
  jest.advanceTimersByTime(1500);
  router.push('/settings');
  expect(mockPushed).toEqual(['/settings']);
});

test('a double tap on a room does not build its screen again', () => {
  router.push('/room/1');
  followScreen();
  router.replace('/room/1');
  expect(mockReplace).not.toHaveBeenCalled();
  router.replace('/room/2');
  expect(mockReplace).toHaveBeenCalledWith('/room/2');
});

test('the same button works again at once after going back, and other buttons always do', () => {
  router.push('/settings');
  followScreen();
  router.push('/settings/blocked-users');
  followScreen();
  followScreen();
  router.push('/settings/blocked-users');
  expect(mockPushed).toEqual(['/settings', '/settings/blocked-users', '/settings/blocked-users']);
});
