/*
 * Taps two notifications on the real screen, with only the backend, the router and the safe area
 * replaced. It checks that the category of a friend request beats its link, and that an agency
 * leads to a question instead of a page.
 */
import { QueryClientProvider } from '@tanstack/react-query';
import { fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { router } from 'expo-router';
import { useDialogStore } from '@/lib/alert';
import { queryClient } from '@/lib/query-client';
import { fakeBackend } from '@/scripts/jest/backend';
import { NotificationsScreen } from './notifications-screen';

jest.mock(
  'react-native-safe-area-context',
  () => require('react-native-safe-area-context/jest/mock').default,
);
jest.mock('expo-router', () => ({
  router: { navigate: jest.fn(), push: jest.fn() },
  // The screen asks this before it shows anything about an agency, so it must report focus.
  useNavigation: () => ({ isFocused: () => true }),
}));

test('friend requests lead to their list, whatever their link, and agencies ask first', async () => {
  // Both items are already read, so a tap sends no request to mark them and the backend needs just
  // these two answers.
  const read = { readAt: '2026-12-23T12:00:00Z', createdAt: '2026-12-23T12:00:00Z' };
  fakeBackend({
    'GET /me/notifications': () => ({
      body: [
        { ...read, _id: 'n1', category: 'friend_request', deepLink: 'tavrio://rooms/r1' },
        { ...read, _id: 'n2', category: 'agency_invite', deepLink: 'tavrio://agency/a1' },
      ],
    }),
    'GET /agencies/a1': () => ({ body: { isMember: false } }),
  });
  await render(
    <QueryClientProvider client={queryClient}>
      <NotificationsScreen />
    </QueryClientProvider>,
  );
  await fireEvent.press(await screen.findByText('Friend request'));
  expect(router.navigate).toHaveBeenCalledWith('/(tabs)/friends?requests=true');
  await fireEvent.press(screen.getByText('Agency invite'));
  // The question comes only after the membership has been fetched, hence the wait.
  await waitFor(() => expect(useDialogStore.getState().currentDialog?.title).toBe('Join this agency?'));
  // Nobody has answered the question yet, so the agency's page mustn't open.
  expect(router.push).not.toHaveBeenCalled();
});
