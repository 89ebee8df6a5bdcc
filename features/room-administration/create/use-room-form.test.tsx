import { QueryClientProvider } from '@tanstack/react-query';
import { act, renderHook, waitFor } from '@testing-library/react-native';
import { openRoom } from '@/features/room-session/open-room';
import { queryClient } from '@/lib/query-client';
import { fakeBackend } from '@/scripts/jest/backend';
import { useRoomStore } from '@/store/room.store';
import { useRoomForm } from './use-room-form';

jest.mock('expo-router', () => ({ useNavigation: () => ({ isFocused: () => false }) }));
jest.mock('@/features/room-session/open-room', () => ({ openRoom: jest.fn() }));
jest.mock('@/features/rooms', () => ({ useSeatLayouts: () => ({ allowed: [9], defaultLayout: 9 }) }));

afterAll(() => queryClient.clear());

test.each([
  ['opens the new room, even if the form has been closed', 'old', 1],
  ['leaves the user in a room that they have entered meanwhile', 'other', 0],
])('%s', async (_, roomInTheEnd, openings) => {
  jest.mocked(openRoom).mockClear();
  fakeBackend({
    'GET /rooms/mine': () => ({ body: { room: null } }),
    async 'POST /rooms'() {
      useRoomStore.setState({ activeRoomId: roomInTheEnd });
      return { body: { _id: 'new' } };
    },
  });
  useRoomStore.setState({ activeRoomId: 'old' });
  const { result } = await renderHook(useRoomForm, {
    wrapper: ({ children }) => <QueryClientProvider client={queryClient}>{children}</QueryClientProvider>,
  });
  await act(async () => result.current.setName('Mehfil'));
  await act(async () => result.current.save());
  await waitFor(() => expect(result.current.isSaving).toBe(false));
  expect(openRoom).toHaveBeenCalledTimes(openings);
});
