// Tests run on Node: each phone service that a library reaches natively is replaced here, once.

import { timeoutManager } from '@tanstack/react-query';

// Days, weeks and months end with rewards and new counts. Whenever tests run, they begin on a Tuesday at noon in India.
const shift = Date.parse('2026-12-15T12:00:00+05:30') - Date.now();
const RealDate = Date;
globalThis.Date = class extends RealDate {
  constructor(...given: [number]) {
    super(...(given.length ? given : ([Date.now()] as [number])));
  }
  static override now() {
    return RealDate.now() + shift;
  }
} as DateConstructor;

// There is no network: who wants answers uses `fakeBackend`. A call that timed out would fail whatever test runs by then.
globalThis.fetch = () => new Promise(() => {});

// The cache of server data forgets after minutes. Its timers must not keep a finished test's process waiting.
timeoutManager.setTimeoutProvider({
  setTimeout: (callback, ms) => {
    const timer = setTimeout(callback, ms);
    timer.unref?.();
    return timer;
  },
  clearTimeout: (timer) => clearTimeout(timer),
  setInterval: (callback, ms) => setInterval(callback, ms),
  clearInterval: (timer) => clearInterval(timer),
});

jest.mock('expo-secure-store', () => {
  const entries = new Map<string, string>();
  const getItem = (key: string) => entries.get(key) ?? null;
  const setItem = (key: string, value: string) => void entries.set(key, value);
  return {
    getItem,
    setItem,
    getItemAsync: async (key: string) => getItem(key),
    setItemAsync: async (key: string, value: string) => setItem(key, value),
    deleteItemAsync: async (key: string) => void entries.delete(key),
  };
});

jest.mock('expo-network', () => ({
  NetworkStateType: { WIFI: 'WIFI', ETHERNET: 'ETHERNET' },
  getNetworkStateAsync: async () => ({ isConnected: true, isInternetReachable: true, type: 'WIFI' }),
  addNetworkStateListener: () => ({ remove: () => {} }),
}));

jest.mock('react-native-keyboard-controller', () => require('react-native-keyboard-controller/jest'));

jest.mock('expo-audio', () => ({
  createAudioPlayer: jest.fn(),
  setAudioModeAsync: async () => {},
  useAudioPlayer: jest.fn(),
  useAudioPlayerStatus: () => ({}),
}));

// A page inside the application.
jest.mock('expo/dom/internal', () => ({ WebView: () => null }));
