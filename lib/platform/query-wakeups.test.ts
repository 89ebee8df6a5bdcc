import { onlineManager, QueryObserver } from '@tanstack/react-query';
import { addNetworkStateListener, type NetworkState } from 'expo-network';
import { queryClient } from '@/lib/query-client';
import { until } from '@/scripts/jest/waiting';
import './query-wakeups';

jest.mock('expo-network', () => ({
  addNetworkStateListener: jest.fn(() => ({ remove: () => {} })),
  getNetworkStateAsync: async () => ({ isConnected: false }),
  NetworkStateType: {},
}));

test('reloads failed queries when a phone that started offline gets a network', async () => {
  queryClient.mount();
  const report = (state: NetworkState) =>
    jest
      .mocked(addNetworkStateListener)
      .mock.calls.at(-1)?.[0](state as never);
  const load = jest.fn(async () => {
    if (!onlineManager.isOnline()) throw new TypeError('Network request failed');
    return 'rooms';
  });
  await until(() => !onlineManager.isOnline());
  const observer = new QueryObserver(queryClient, { queryKey: ['rooms'], queryFn: load, retry: false });
  const loaded = new Promise<void>((done) => {
    const stop = observer.subscribe(({ isError, data }) => {
      if (isError) report({ isConnected: true });
      if (data === 'rooms') {
        stop();
        done();
      }
    });
  });
  await loaded;
  expect(load).toHaveBeenCalledTimes(2);
  queryClient.unmount();
  queryClient.clear();
});
