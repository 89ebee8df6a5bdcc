// Tests run on Node: each phone service that a library reaches natively is replaced here, once.

import { timeoutManager } from '@tanstack/react-query';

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
