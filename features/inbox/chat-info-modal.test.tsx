/*
 * Renders the chat's info sheet with a fake backend and follows a press on a shared photo to the
 * message it belongs to.
 */
import { QueryClientProvider } from '@tanstack/react-query';
import { fireEvent, render, screen } from '@testing-library/react-native';
import { queryClient } from '@/lib/query-client';
import { fakeBackend } from '@/scripts/jest/backend';
import { ChatInfoModal } from './chat-info-modal';

// The client is shared, so cached media would otherwise outlast the test.
afterEach(() => queryClient.clear());

test('a shared photo leads to its message', async () => {
  const photo = { _id: 'm1', type: 'image', mediaUrl: 'https://x/1.jpg' };
  // The key must match the whole request, in which the colon of `dm:ravi` is encoded as %3A.
  fakeBackend({
    'GET /chat/media?chatKey=dm%3Aravi&type=image&limit=20': () => ({
      body: { items: [photo], nextCursor: null },
    }),
  });
  const jump = jest.fn();
  await render(
    <QueryClientProvider client={queryClient}>
      <ChatInfoModal
        visible
        title="Ravi"
        kind="dm"
        chatKey="dm:ravi"
        draft={null}
        onDraft={jest.fn()}
        onClose={jest.fn()}
        onJumpToMessage={jump}
      />
    </QueryClientProvider>,
  );
  await fireEvent.press(screen.getByText('Shared Media & Files'));
  await fireEvent.press(await screen.findByLabelText('Open photo'));
  expect(jump).toHaveBeenCalledWith('m1');
});
