// biome-ignore lint/correctness/useReactNativePlatformComponents: the browser has a file of its own beside this one
import { PermissionsAndroid, Platform, type TurboModule, TurboModuleRegistry } from 'react-native';
import { askInTurn } from './ask-in-turn';

export type RuntimePermission = 'microphone' | 'bluetooth';

interface System extends TurboModule {
  shouldShowRequestPermissionRationale: (permission: string) => Promise<boolean>;
}

const { PERMISSIONS } = PermissionsAndroid;
const NAMES = { microphone: PERMISSIONS.RECORD_AUDIO, bluetooth: PERMISSIONS.BLUETOOTH_CONNECT };

/** The phone's Android API level; 0 when unknown. */
export const androidApiLevel = (): number => Number(Platform.Version) || 0;

export const runtimePermissions = {
  /** False if this version of Android has no such permission. */
  exists: (permission: RuntimePermission): boolean => Boolean(NAMES[permission]),
  check: (permission: RuntimePermission): Promise<boolean> => PermissionsAndroid.check(NAMES[permission]),
  /** The user has refused once. Android will ask one more time, and never again after that. */
  isLastQuestion: async (permission: RuntimePermission): Promise<boolean> =>
    (await TurboModuleRegistry.get<System>('PermissionsAndroid')?.shouldShowRequestPermissionRationale(
      NAMES[permission],
    )) ?? false,
  /** "granted", or another word for a refusal. */
  request: (permission: RuntimePermission): Promise<string> =>
    askInTurn(() => PermissionsAndroid.request(NAMES[permission])),
};
