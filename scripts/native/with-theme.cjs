// Changes the theme of the Android project.
const { AndroidConfig, withAndroidStyles } = require('expo/config-plugins');

/** What is turned off, with the first version of Android that knows it. */
const OFF = {
  // Since Android 15, texts break their lines by the ink of the letters, but React Native 0.86 still measures them by their
  // widths. In Hindi and other scripts, the last word would be missing (react-native issue 53286). Fixed in version 0.89.
  'android:useBoundsForWidth': '35',
  // Xiaomi's phones change the colours of all applications in their dark mode, also of dark ones. Bright buttons turn dark.
  'android:forceDarkAllowed': '29',
};

module.exports = (config) =>
  withAndroidStyles(config, (styles) => {
    for (const [name, targetApi] of Object.entries(OFF))
      styles.modResults = AndroidConfig.Styles.assignStylesValue(styles.modResults, {
        add: true,
        parent: AndroidConfig.Styles.getAppThemeGroup(),
        name,
        value: 'false',
        targetApi,
      });
    return styles;
  });
