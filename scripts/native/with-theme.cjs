// Changes the theme of the Android project.
const { AndroidConfig, withAndroidStyles } = require('expo/config-plugins');

module.exports = (config) =>
  withAndroidStyles(config, (styles) => {
    // Since Android 15, texts break their lines by the ink of the letters, but React Native 0.86 still measures them by their
    // widths. In Hindi and other scripts, the last word would be missing (react-native issue 53286). Fixed in version 0.89.
    styles.modResults = AndroidConfig.Styles.assignStylesValue(styles.modResults, {
      add: true,
      parent: AndroidConfig.Styles.getAppThemeGroup(),
      name: 'android:useBoundsForWidth',
      value: 'false',
      targetApi: '35',
    });
    return styles;
  });
