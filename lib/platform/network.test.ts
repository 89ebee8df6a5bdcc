import { addNetworkStateListener } from 'expo-network';
import { onNetworkChange } from './network';

jest.mock('expo-network', () => ({
  addNetworkStateListener: jest.fn(() => ({ remove: () => {} })),
  NetworkStateType: { WIFI: 'WIFI', ETHERNET: 'ETHERNET' },
}));

test('reports each change of the network once, but no change of its signal', () => {
  const report = (type: string, isConnected = true, isInternetReachable = isConnected) => {
    for (const [listener] of jest.mocked(addNetworkStateListener).mock.calls)
      listener({ type, isConnected, isInternetReachable } as never);
  };
  const heard: string[] = [];
  const listenAs = (name: string) =>
    onNetworkChange(({ isConnected, isInternetReachable, isUnmetered }) =>
      heard.push(`${name} ${[isConnected, isInternetReachable, isUnmetered].map(Number).join('')}`),
    );
  listenAs('socket');
  report('WIFI');
  report('WIFI');
  // Pauses between attempts listen only for a moment, so most of them have heard no report before.
  const stop = listenAs('pause');
  report('WIFI');
  report('CELLULAR', true, false);
  report('CELLULAR');
  stop();
  report('CELLULAR');
  report('NONE', false);
  expect(heard).toEqual(['socket 111', 'socket 100', 'pause 100', 'socket 110', 'pause 110', 'socket 000']);
});
