import { hosts } from './hosts';

const googleOAuthClientId = process.env.EXPO_PUBLIC_GOOGLE_OAUTH_CLIENT_ID || '';

/** The settings of this build. */
export const env = {
  ...hosts,
  /** A former host of the assets, which old records may still name. */
  legacyAssetHost: process.env.EXPO_PUBLIC_LEGACY_ASSET_HOST || '',
  /** Public media were once served from here; stored addresses may still name it. */
  publicMediaHost: process.env.EXPO_PUBLIC_PUBLIC_MEDIA_HOST || '',
  googleOAuthClientId,
  googleWebClientId: process.env.EXPO_PUBLIC_GOOGLE_WEB_CLIENT_ID || googleOAuthClientId,
  facebookAppId: process.env.EXPO_PUBLIC_FACEBOOK_APP_ID || '',
  /** Used until the server sends a support address. */
  supportEmail: process.env.EXPO_PUBLIC_SUPPORT_EMAIL || 'support@tavrio.example',
};

export const isPlayBuild = env.appDistribution === 'play';
export const isDirectBuild = env.appDistribution === 'direct';
