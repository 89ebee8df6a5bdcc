import { QueryClientProvider } from '@tanstack/react-query';
import { act, renderHook, waitFor } from '@testing-library/react-native';
import { createElement, type PropsWithChildren } from 'react';
import { useIdentityCacheStore } from '@/features/users/identity-cache.store';
import { queryClient } from '@/lib/query-client';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import { sleep } from '@/lib/time/sleep';
import { fakeBackend, later, type Reply } from '@/scripts/jest/backend';
import { useRoomStore } from '@/store/room.store';
import { useIdentityUpkeep } from '../happenings/use-identity-upkeep';
import type { RoomModel } from '../use-room-model';
import { useActivityLoads, useRoomMembers } from './use-room-loads';
import '@/features/room-session/open-room';

const wrapper = ({ children }: PropsWithChildren) =>
  createElement(QueryClientProvider, { client: queryClient }, children);

const useMembers = ({ isListOpen }: { isListOpen: boolean }) => {
  const isReady = true;
  return useRoomMembers('r1', isReady, isListOpen);
};

test("shows the latest balance of a room's lamp, whether from an event or from a response", async () => {
  const shown = () => useRoomStore.getState().lampBalance;
  const tell = (balance: number) =>
    useRoomStore.getState().applyRoomEvent({ type: 'ROOM_LAMP_UPDATED', payload: { balance } }, 'me');
  // An event about a gift arrives during the first request.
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

  // The event about the 200 that were taken out again never arrived.
  await act(async () => {
    tell(700);
    await queryClient.invalidateQueries({ queryKey: APP_QUERY_KEYS.room.lamp('r1') });
  });
  await waitFor(() => expect(shown()).toBe(500));
});

test("shows the new day's rocket after midnight in India, which no event reports", async () => {
  jest.useFakeTimers({ now: Date.parse('2026-12-15T23:59:50+05:30') });
  let fuelPercent = 92;
  fakeBackend({ 'GET /rooms/r2/rocket': () => ({ body: { fuelPercent } }) });
  useRoomStore.setState({ activeRoomId: 'r2', room: { _id: 'r2', seatsArray: [] } as never });
  const { unmount } = await renderHook(() => useActivityLoads('r2', true), { wrapper });
  await act(() => jest.advanceTimersByTimeAsync(1_000));
  expect(useRoomStore.getState().rocketStatus).toMatchObject({ fuelPercent: 92 });
  fuelPercent = 0;
  await act(() => jest.advanceTimersByTimeAsync(30_000));
  expect(useRoomStore.getState().rocketStatus).toMatchObject({ fuelPercent: 0 });
  await unmount();
  jest.useRealTimers();
});

test('removes a user who leaves from the list at once, without loading it again', async () => {
  jest.useFakeTimers();
  jest.spyOn(Math, 'random').mockReturnValue(0.9);
  const tell = (...occupantIds: string[]) =>
    useRoomStore
      .getState()
      .applyRoomEvent({ type: 'ROOM_OCCUPANTS_CHANGED', payload: { occupantCount: 500, occupantIds } }, 'me');
  useRoomStore.setState({ activeRoomId: 'r1', room: { _id: 'r1', seatsArray: [] } as never });
  const { callsOf } = fakeBackend({
    'GET /rooms/r1/members': () => ({ body: [{ userId: 'asha' }, { userId: 'ravi' }] }),
  });
  const { result, rerender } = await renderHook(useMembers, { wrapper, initialProps: { isListOpen: true } });
  await act(async () => tell('asha', 'ravi'));
  await act(() => jest.advanceTimersByTimeAsync(100));
  await rerender({ isListOpen: false });
  const asked = callsOf('GET /rooms/r1/members').length;
  await act(async () => tell('asha'));
  await act(() => jest.advanceTimersByTimeAsync(10_000));
  expect(result.current.map(({ userId }) => userId)).toEqual(['asha']);
  expect(callsOf('GET /rooms/r1/members')).toHaveLength(asked);
  await act(async () => useRoomStore.getState().leaveRoom());
  jest.restoreAllMocks();
  jest.useRealTimers();
});

test('loads the members although somebody enters every few seconds', async () => {
  jest.useFakeTimers();
  jest.spyOn(Math, 'random').mockReturnValue(0.9);
  useRoomStore.setState({ activeRoomId: 'r1', room: { _id: 'r1', seatsArray: [] } as never });
  // Each response arrives only after the next person has entered.
  const { callsOf } = fakeBackend({
    'GET /rooms/r1/members': () => sleep(6_000).then(() => ({ body: [{ userId: 'asha' }] })),
  });
  const { result } = await renderHook(useMembers, { wrapper, initialProps: { isListOpen: false } });
  const occupantIds = Array.from({ length: 200 }, (_, i) => `guest${i}`);
  for (let i = 0; i < 12; i++) {
    occupantIds.push(`new${i}`);
    const payload = { occupantCount: occupantIds.length, occupantIds: [...occupantIds] };
    await act(async () =>
      useRoomStore.getState().applyRoomEvent({ type: 'ROOM_OCCUPANTS_CHANGED', payload }, 'me'),
    );
    await act(() => jest.advanceTimersByTimeAsync(5_000));
  }
  expect(callsOf('GET /rooms/r1/members').length).toBeGreaterThan(2);
  expect(result.current).toHaveLength(1);
  await act(async () => useRoomStore.getState().leaveRoom());
  jest.restoreAllMocks();
  jest.useRealTimers();
});

test('shows a user who entered while the open list was loading', async () => {
  const enter = (...occupantIds: string[]) =>
    useRoomStore
      .getState()
      .applyRoomEvent({ type: 'ROOM_OCCUPANTS_CHANGED', payload: { occupantIds } }, 'me');
  useRoomStore.setState({ activeRoomId: 'r1', room: { _id: 'r1', seatsArray: [] } as never });
  const first = later<Reply>();
  const answers = [first.promise];
  const { callsOf } = fakeBackend({
    'GET /rooms/r1/members': () => answers.pop() ?? { body: [{ userId: 'asha' }, { userId: 'ravi' }] },
  });
  await act(async () => enter('asha'));
  const { result } = await renderHook(useMembers, { wrapper, initialProps: { isListOpen: true } });
  await waitFor(() => expect(callsOf('GET /rooms/r1/members')).toHaveLength(1));
  await act(async () => enter('asha', 'ravi'));
  await act(() => sleep(20));
  await act(async () => first.give({ body: [{ userId: 'asha' }] }));
  await waitFor(() => expect(result.current.map(({ userId }) => userId)).toEqual(['asha', 'ravi']));
  await act(async () => useRoomStore.getState().leaveRoom());
});

const onStage = { identityByUserId: {}, seatedUserIds: ['asha'], room: {}, myUserId: null };

test.each([
  ["a room's members", 'GET /rooms/r1/members', () => void useMembers({ isListOpen: false })],
  ['the users on seats', 'POST /users/batch', () => useIdentityUpkeep(onStage as unknown as RoomModel)],
])('does not overwrite newer data from events with a late response about %s', async (_, call, useLoad) => {
  jest.useFakeTimers();
  const before = { userId: 'asha', displayName: 'Asha', avatarUrl: 'old', avatarFrame: 'ring', blueLevel: 4 };
  useIdentityCacheStore.setState({ usersById: {} });
  useIdentityCacheStore.getState().setUser(before);
  const answer = later<Reply>();
  const { callsOf } = fakeBackend({ [call]: () => answer.promise });
  await renderHook(useLoad, { wrapper });
  await act(() => jest.advanceTimersByTimeAsync(4_000));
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
