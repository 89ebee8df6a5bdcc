// What depends on the settings of a build; everything else stands in app.json.
const facebookAppId = process.env.EXPO_PUBLIC_FACEBOOK_APP_ID;
const facebookClientToken = process.env.FACEBOOK_CLIENT_TOKEN;
/** The account of pushed messages at Google; without it a phone has no address for them. */
const googleServicesFile = process.env.GOOGLE_SERVICES_FILE;
/** The project at Expo's push service, which hands the messages on to that account. */
const pushProjectId = process.env.EAS_PROJECT_ID;
const webHost = /^https:\/\/([^/:]+)/.exec(process.env.EXPO_PUBLIC_WEB_BASE_URL ?? '')?.[1];

/** A shared room opens in the application; all other pages of the site stay in the browser. */
const roomLinks = (host) => ({
  action: 'VIEW',
  autoVerify: true,
  data: [{ scheme: 'https', host, pathPrefix: '/room/' }],
  category: ['BROWSABLE', 'DEFAULT'],
});

module.exports = ({ config }) => ({
  ...config,
  android: {
    ...config.android,
    ...(googleServicesFile && { googleServicesFile }),
    ...(webHost && { intentFilters: [roomLinks(webHost)] }),
  },
  ...(pushProjectId && { extra: { eas: { projectId: pushProjectId } } }),
  plugins: [
    ...config.plugins,
    ...(facebookAppId
      ? [
          [
            'react-native-fbsdk-next',
            {
              appID: facebookAppId,
              clientToken: facebookClientToken,
              displayName: config.name,
              scheme: `fb${facebookAppId}`,
              isAutoInitEnabled: true,
            },
          ],
        ]
      : []),
  ],
});
