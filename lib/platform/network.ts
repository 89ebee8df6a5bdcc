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

/** Calls `listener` when the network changes. Returns a function that unsubscribes. */
export function onNetworkChange(listener: (status: NetworkStatus) => void): () => void {
  const subscription = addNetworkStateListener((state) => listener(statusOf(state)));
  return () => subscription.remove();
}
