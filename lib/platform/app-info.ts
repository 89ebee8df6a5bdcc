import * as Application from 'expo-application';
import Constants from 'expo-constants';

/** What the build manifest and the installed package say about the application; null if unknown. */
export const appInfo = {
  manifestVersion: Constants.expoConfig?.version ?? null,
  manifestBuild: Constants.expoConfig?.android?.versionCode ?? null,
  packageId: Application.applicationId,
  packageVersion: Application.nativeApplicationVersion,
  packageBuild: Application.nativeBuildVersion,
};

/** The phone's Android id; null if the phone has none. Throws in a browser. */
export const getAndroidId = (): string | null => Application.getAndroidId();
