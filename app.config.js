// What depends on the settings of a build; everything else stands in app.json.
const facebookAppId = process.env.EXPO_PUBLIC_FACEBOOK_APP_ID;
const facebookClientToken = process.env.FACEBOOK_CLIENT_TOKEN;

module.exports = ({ config }) => ({
  ...config,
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
