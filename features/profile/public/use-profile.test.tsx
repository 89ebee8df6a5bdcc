/*
 * Draws a chat with somebody and then that person's profile over it, against a fake backend, to
 * check that the follower count stays right. The chat comes first and its requests must end before
 * the profile opens, so that both use the same query cache in that order.
 */
import { QueryClientProvider } from '@tanstack/react-query';
import { act, render } from '@testing-library/react-native';
import { useEffect as mockEffect } from 'react';
import { useChatStore } from '@/features/chat/chat.store';
import { useConversation } from '@/features/chat/use-conversation';
import { setFollowed } from '@/features/social/relations';
import { queryClient } from '@/lib/query-client';
import { fakeBackend } from '@/scripts/jest/backend';
import { until } from '@/scripts/jest/waiting';
import { useAuthStore } from '@/store/auth.store';
import { type ProfileModel, useProfile } from './use-profile';

// Runs the focus effect as a plain effect, on mounting and whenever the callback changes, so no
// navigator is needed. Jest lets a mock factory use outside variables only if their names start
// with `mock`.
jest.mock('expo-router', () => ({
  useFocusEffect: (effect: () => void) => mockEffect(effect, [effect]),
}));

/**
 * Replaced each time `Profile` is drawn, so the waits below see the newest model.
 */
let shown: ProfileModel;

function Chat() {
  useConversation('dm', 'ravi');
  return null;
}
function Profile() {
  shown = useProfile('ravi');
  return null;
}

test('a profile over a chat keeps its counts when somebody follows', async () => {
  useAuthStore.setState({ userId: 'asha' });
  const ravi = { userId: 'ravi', displayName: 'Ravi' };
  // The handler reads this at each request, so raising it later changes the next reply.
  let followerCount = 7;
  fakeBackend({
    'POST /users/batch': () => ({ body: [ravi] }),
    'GET /users/ravi': () => ({ body: { ...ravi, followerCount } }),
    'POST /follows/ravi': () => ({ body: {} }),
  });
  const screens = (isProfileOpen: boolean) => (
    <QueryClientProvider client={queryClient}>
      <Chat />
      {isProfileOpen && <Profile />}
    </QueryClientProvider>
  );
  const { rerender } = await render(screens(false));
  await act(() => until(() => queryClient.isFetching({ queryKey: ['user-profile'] }) === 0));
  await rerender(screens(true));
  await act(() => until(() => shown.profile?.followerCount === 7));

  // Changes the chat's state while both screens are mounted, before the follow that must bring the
  // count to 8.
  await act(async () => useChatStore.getState().setTyping('dm:ravi', true, undefined, 'ravi'));
  followerCount = 8;
  await act(() => setFollowed('ravi', true));
  await act(() => until(() => shown.profile?.followerCount === 8));
});
