import { router } from 'expo-router';
import { setCurrentScreen } from '@/lib/client-errors';

const mockPushed: unknown[] = [];
jest.mock('expo-router', () => ({ router: { push: (href: unknown) => mockPushed.push(href) } }));

test('a double tap opens a screen once, and the button works again after going back', () => {
  require('./push-once');
  setCurrentScreen('/profile');
  router.push('/settings');
  setCurrentScreen('/settings');
  router.push('/settings');
  expect(mockPushed).toEqual(['/settings']);

  setCurrentScreen('/profile');
  router.push('/settings');
  setCurrentScreen('/settings');
  router.push('/settings/blocked-users');
  expect(mockPushed).toEqual(['/settings', '/settings', '/settings/blocked-users']);
});
