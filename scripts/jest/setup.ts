// Tests run on Node, so the native services that libraries use are replaced here.

import { timeoutManager } from '@tanstack/react-query';
import type { ModalProps, NativeSyntheticEvent } from 'react-native';

// Rewards and counters depend on the day, week and month. So tests always begin on the same Tuesday at noon
// in India.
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

// Development builds log the voice connection.
console.info = () => {};

// Tests have no network: those that need responses use `fakeBackend`. Other requests stay open, because one that
// failed would fail whichever test is running by then.
globalThis.fetch = () => new Promise(() => {});

// The cache of server data expires after minutes. Its timers must not keep the process of a finished test
// alive.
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

// React Native's own mock never tells that a modal has opened. The modals inside it wait for that.
jest.mock('react-native/Libraries/Modal/Modal', () => {
  const { createElement, useEffect } = jest.requireActual('react');
  const { default: Modal } = jest.requireActual('@react-native/jest-preset/jest/mocks/Modal');
  return {
    __esModule: true,
    default: function OpeningModal(props: ModalProps) {
      const { visible = true } = props;
      useEffect(() => {
        if (visible) props.onShow?.({} as NativeSyntheticEvent<unknown>);
      }, [visible]);
      return createElement(Modal, props);
    },
  };
});

jest.mock('expo-audio', () => ({
  createAudioPlayer: jest.fn(),
  setAudioModeAsync: async () => {},
  useAudioPlayer: jest.fn(),
  useAudioPlayerStatus: () => ({}),
}));

// The web view that shows pages inside the application.
jest.mock('expo/dom/internal', () => ({ WebView: () => null }));
