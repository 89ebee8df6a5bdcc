// biome-ignore lint/correctness/useReactNativePlatformComponents: the browser has a file of its own beside this one
import { PermissionsAndroid, Platform } from 'react-native';

export type RuntimePermission = 'microphone' | 'bluetooth';

/** Shown before the system's own dialog. */
export interface Rationale {
  title: string;
  message: string;
  buttonPositive: string;
  buttonNegative: string;
}

const { PERMISSIONS } = PermissionsAndroid;
const NAMES = { microphone: PERMISSIONS.RECORD_AUDIO, bluetooth: PERMISSIONS.BLUETOOTH_CONNECT };

/** The phone's Android API level; 0 when unknown. */
export const androidApiLevel = (): number => Number(Platform.Version) || 0;

export const runtimePermissions = {
  /** False where this phone asks for no such permission. */
  exists: (permission: RuntimePermission): boolean => Boolean(NAMES[permission]),
  check: (permission: RuntimePermission): Promise<boolean> => PermissionsAndroid.check(NAMES[permission]),
  /** "granted", or another word for a refusal. */
  request: (permission: RuntimePermission, rationale: Rationale): Promise<string> =>
    PermissionsAndroid.request(NAMES[permission], rationale),
};
