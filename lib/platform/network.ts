import {
  addNetworkStateListener,
  getNetworkStateAsync,
  type NetworkState,
  NetworkStateType,
} from 'expo-network';

export interface NetworkStatus {
  isConnected: boolean;
  /** Null while the phone is still checking. */
  isInternetReachable: boolean | null;
  /** Wi-Fi or cable, where data is free of charge. */
  isUnmetered: boolean;
}

const statusOf = ({ isConnected, isInternetReachable, type }: NetworkState): NetworkStatus => ({
  isConnected: isConnected ?? false,
  isInternetReachable: isInternetReachable ?? null,
  isUnmetered: type === NetworkStateType.WIFI || type === NetworkStateType.ETHERNET,
});

export const getNetworkStatus = async (): Promise<NetworkStatus> => statusOf(await getNetworkStateAsync());

type Listener = (status: NetworkStatus) => void;

const listeners = new Set<Listener>();
let latest = '';

// Android also reports each change of the signal, which changes all the time while the user moves.
addNetworkStateListener((state) => {
  const status = statusOf(state);
  const text = JSON.stringify(status);
  if (text === latest) return;
  latest = text;
  for (const listener of [...listeners]) listener(status);
});

/** Calls `listener` when the network changes. Returns a function that unsubscribes. */
export function onNetworkChange(listener: Listener): () => void {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}
