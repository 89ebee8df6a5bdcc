import { requireOptionalNativeModule } from 'expo';
import { NativeModules } from 'react-native';

/** One of this application's own native modules, or null if the build lacks it. */
export function getNativeModule<T extends object>(name: string): T | null {
  try {
    return requireOptionalNativeModule<T>(name) ?? (NativeModules[name] as T | undefined) ?? null;
  } catch {
    return null;
  }
}
