import { videoFrameOf } from './video-frame';

// The default is the local sandbox, as an Android emulator reaches it.
const apiBaseUrl = process.env.EXPO_PUBLIC_API_BASE_URL || 'http://10.0.2.2:8787';

export const hosts = {
  apiBaseUrl,
  wsBaseUrl: process.env.EXPO_PUBLIC_WS_BASE_URL || apiBaseUrl.replace(/^http/, 'ws'),
  cdnBaseUrl: process.env.EXPO_PUBLIC_CDN_BASE_URL || `${apiBaseUrl}/cdn`,
  webBaseUrl: process.env.EXPO_PUBLIC_WEB_BASE_URL || apiBaseUrl,
  videoFrameUrl: videoFrameOf(apiBaseUrl),
  /** "play" for Google Play, "direct" for an APK handed out by ourselves. */
  appDistribution: process.env.EXPO_PUBLIC_APP_DISTRIBUTION || 'play',
};
