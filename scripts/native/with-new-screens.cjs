// Android creates the activity anew when, for example, the size of the font or of the display changes. Some phones of OPPO and
// vivo do that by themselves. Expo ends the old activity only after the new one has begun (expo/expo issue 50386). Then no picture
// could be picked until the next start, and the old screens would undo what the new ones have set up. So the old screens end here,
// in time. If there will be no new ones, because the user has swiped the application away, `onAppClosed` in
// lib/platform/app-closed.ts hears of it.
const { AndroidConfig, withAndroidManifest, withMainActivity } = require('expo/config-plugins');

/**
 * A Bluetooth remote, watch or mouse needs no new activity. Another font size does: with React Native 0.86, texts would keep
 * their old frames and be cut off (react-native pull request 57246).
 */
const withFewerNewScreens = (config) =>
  withAndroidManifest(config, (manifest) => {
    const { $ } = AndroidConfig.Manifest.getMainActivityOrThrow(manifest.modResults);
    const changes = new Set([...$['android:configChanges'].split('|'), 'navigation']);
    $['android:configChanges'] = [...changes].join('|');
    return manifest;
  });

const CREATED = '  override fun onCreate(savedInstanceState: Bundle?) {\n';
const END = `  override fun onDestroy() {
    if (!isChangingConfigurations) reactHost?.currentReactContext?.emitDeviceEvent("applicationClosed")
    reactDelegate?.onHostDestroy()
    super.onDestroy()
  }

`;

const withTimelyEnd = (config) =>
  withMainActivity(config, (activity) => {
    const { contents } = activity.modResults;
    if (contents.includes('applicationClosed')) return activity;
    if (!contents.includes(CREATED) || contents.includes('onDestroy'))
      throw new Error('MainActivity looks different: find a new place to end the old screens.');
    activity.modResults.contents = contents.replace(CREATED, END + CREATED);
    return activity;
  });

module.exports = (config) => withFewerNewScreens(withTimelyEnd(config));
