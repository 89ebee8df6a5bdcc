import { QueryClientProvider } from '@tanstack/react-query';
import { act, renderHook, waitFor } from '@testing-library/react-native';
import { createElement, type PropsWithChildren } from 'react';
import { queryClient } from '@/lib/query-client';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import { fakeBackend } from '@/scripts/jest/backend';
import { useRoomStore } from '@/store/room.store';
import { useActivityLoads } from './use-room-loads';

const wrapper = ({ children }: PropsWithChildren) =>
  createElement(QueryClientProvider, { client: queryClient }, children);

test("a room's lamp shows what was told last, by an event or by an answer", async () => {
  const shown = () => useRoomStore.getState().lampBalance;
  const tell = (balance: number) =>
    useRoomStore.getState().applyRoomEvent({ type: 'ROOM_LAMP_UPDATED', payload: { balance } }, 'me');
  // A gift is given while the first answer is on its way.
  const balances = [0, 500, 500];
  fakeBackend({
    'GET /rooms/r1/lamp': () => {
      const balance = balances.shift();
      if (balance === 0) tell(500);
      return { body: { balance } };
    },
  });
  useRoomStore.setState({ activeRoomId: 'r1', room: { _id: 'r1', seatsArray: [] } as never });
  await renderHook(() => useActivityLoads('r1', true), { wrapper });
  await waitFor(() => expect(balances).toHaveLength(1));
  await waitFor(() => expect(shown()).toBe(500));

  // What took 200 of it again was never heard of.
  await act(async () => {
    tell(700);
    await queryClient.invalidateQueries({ queryKey: APP_QUERY_KEYS.room.lamp('r1') });
  });
  await waitFor(() => expect(shown()).toBe(500));
});
