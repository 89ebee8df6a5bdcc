// The part of the configuration that depends on the build's environment variables. The rest is in app.json.
const facebookAppId = process.env.EXPO_PUBLIC_FACEBOOK_APP_ID;
const facebookClientToken = process.env.FACEBOOK_CLIENT_TOKEN;
// Only phones need the token, not the web client.
const makesAndroidProject = ['prebuild', 'run:android'].some((command) => process.argv.includes(command));
if (makesAndroidProject && facebookAppId && !facebookClientToken)
  throw new Error(
    'FACEBOOK_CLIENT_TOKEN is missing. Without it, phones cannot start the sign-in with Facebook.',
  );
/** The path of Firebase's google-services.json. Without this file, phones receive no push messages. */
const googleServicesFile = process.env.GOOGLE_SERVICES_FILE;
/** The id of the project at Expo's push service, which sends the messages through Firebase. */
const pushProjectId = process.env.EAS_PROJECT_ID;
const webHost = /^https:\/\/([^/:]+)/.exec(process.env.EXPO_PUBLIC_WEB_BASE_URL ?? '')?.[1];

/** Links to rooms open the application. All other pages of the website stay in the browser. */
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
