import {
  addNetworkStateListener,
  getNetworkStateAsync,
  type NetworkState,
  NetworkStateType,
} from 'expo-network';

export interface NetworkStatus {
  isConnected: boolean;
  /** Null while the phone has not found out. */
  isInternetReachable: boolean | null;
  /** Wi-Fi or cable, where data costs nothing. */
  isUnmetered: boolean;
}

const statusOf = ({ isConnected, isInternetReachable, type }: NetworkState): NetworkStatus => ({
  isConnected: isConnected ?? false,
  isInternetReachable: isInternetReachable ?? null,
  isUnmetered: type === NetworkStateType.WIFI || type === NetworkStateType.ETHERNET,
});

export const getNetworkStatus = async (): Promise<NetworkStatus> => statusOf(await getNetworkStateAsync());

/** Calls `listener` at every change of the network; gives the function that ends it. */
export function onNetworkChange(listener: (status: NetworkStatus) => void): () => void {
  const subscription = addNetworkStateListener((state) => listener(statusOf(state)));
  return () => subscription.remove();
}
