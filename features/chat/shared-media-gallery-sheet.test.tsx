import { QueryClientProvider } from '@tanstack/react-query';
import { fireEvent, render, screen } from '@testing-library/react-native';
import { queryClient } from '@/lib/query-client';
import { fakeBackend } from '@/scripts/jest/backend';
import { SharedMediaGallerySheet } from './shared-media-gallery-sheet';

afterEach(() => queryClient.clear());

test('shows an error with a retry button, not an empty list, when loading fails', async () => {
  let isBroken = true;
  fakeBackend({
    'GET /chat/media?chatKey=dm%3Aravi&type=image&limit=20': () =>
      isBroken ? { status: 403, body: {} } : { body: { items: [], nextCursor: null } },
  });
  const gallery = <SharedMediaGallerySheet visible chatKey="dm:ravi" onClose={jest.fn()} />;
  await render(<QueryClientProvider client={queryClient}>{gallery}</QueryClientProvider>);

  const again = await screen.findByText('Try Again');
  expect(screen.queryByText('No messages yet')).toBeNull();
  isBroken = false;
  await fireEvent.press(again);
  await screen.findByText('No messages yet');
});
