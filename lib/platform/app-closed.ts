import { DeviceEventEmitter } from 'react-native';

/**
 * Calls `listener` when the user swipes the application away. Android then removes all screens, but often keeps the process.
 */
export const onAppClosed = (listener: () => void): void => {
  DeviceEventEmitter.addListener('applicationClosed', listener);
};
