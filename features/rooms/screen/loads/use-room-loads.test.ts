import { QueryClientProvider } from '@tanstack/react-query';
import { act, renderHook, waitFor } from '@testing-library/react-native';
import { createElement, type PropsWithChildren } from 'react';
import { useIdentityCacheStore } from '@/features/users/identity-cache.store';
import { queryClient } from '@/lib/query-client';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import { fakeBackend, later, type Reply } from '@/scripts/jest/backend';
import { useRoomStore } from '@/store/room.store';
import { useIdentityUpkeep } from '../happenings/use-identity-upkeep';
import type { RoomModel } from '../use-room-model';
import { useActivityLoads, useRoomMembers } from './use-room-loads';
import '@/features/room-session/open-room';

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

const onStage = { identityByUserId: {}, seatedUserIds: ['asha'], room: {}, myUserId: null };

test.each([
  ["a room's members", 'GET /rooms/r1/members', () => void useRoomMembers('r1', true, false)],
  ['those on seats', 'POST /users/batch', () => useIdentityUpkeep(onStage as unknown as RoomModel)],
])('a late answer about %s undoes nothing that events have told', async (_, call, useLoad) => {
  jest.useFakeTimers();
  const before = { userId: 'asha', displayName: 'Asha', avatarUrl: 'old', avatarFrame: 'ring', blueLevel: 4 };
  useIdentityCacheStore.setState({ usersById: {} });
  useIdentityCacheStore.getState().setUser(before);
  const answer = later<Reply>();
  const { callsOf } = fakeBackend({ [call]: () => answer.promise });
  await renderHook(useLoad, { wrapper });
  await act(() => jest.advanceTimersByTimeAsync(2_000));
  expect(callsOf(call)).toHaveLength(1);

  const tell = (type: string, payload: object) =>
    useRoomStore.getState().applyRoomEvent({ type, payload: { ...payload } }, 'me');
  const occupant = { userId: 'asha', displayName: 'Asha Rao', avatarUrl: 'new', avatarFrame: null };
  await act(async () => {
    tell('OCCUPANT_UPDATED', { occupant });
    tell('LEVEL_UP', { userId: 'asha', track: 'blue', level: 5 });
    answer.give({ body: [{ ...before, displayId: '7' }] });
  });
  await act(() => jest.advanceTimersByTimeAsync(0));
  expect(useIdentityCacheStore.getState().usersById.asha).toMatchObject({
    displayId: '7',
    displayName: 'Asha Rao',
    avatarUrl: 'new',
    avatarFrame: undefined,
    identity: { blueLevel: 5 },
  });
  jest.useRealTimers();
});
