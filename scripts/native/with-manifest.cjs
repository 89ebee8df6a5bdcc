// Changes the manifest of the Android project.
const { AndroidConfig, withAndroidManifest } = require('expo/config-plugins');

const SCREEN_SHARING = 'com.oney.WebRTCModule.MediaProjectionService';

module.exports = (config) =>
  withAndroidManifest(config, (manifest) => {
    // The voice library can share the screen, which this application does not use.
    const application = AndroidConfig.Manifest.getMainApplicationOrThrow(manifest.modResults);
    const others = (application.service ?? []).filter(({ $ }) => $['android:name'] !== SCREEN_SHARING);
    application.service = [...others, { $: { 'android:name': SCREEN_SHARING, 'tools:node': 'remove' } }];

    // A Bluetooth remote, watch or mouse needs no new activity. Another size of letters does: with React Native 0.86, texts
    // would keep their old frames and be cut off (react-native pull request 57246).
    const { $ } = AndroidConfig.Manifest.getMainActivityOrThrow(manifest.modResults);
    $['android:configChanges'] = [...new Set([...$['android:configChanges'].split('|'), 'navigation'])].join(
      '|',
    );
    return manifest;
  });
