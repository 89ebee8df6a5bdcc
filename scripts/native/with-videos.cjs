// What `react-native-compressor`, which converts videos, needs.
const { withAppBuildGradle } = require('expo/config-plugins');

const PLACE = '\ndependencies {';
// It also converts sounds, with two libraries that are left out, as the application doesn't use that. Whoever
// distributes them has to follow their licences: the GPL, which demands the source of the whole application, and the LGPL.
// And it may bring a second copy of Nitro's library, which would end the build.
const SETTINGS = `
configurations.configureEach {
    exclude group: 'com.github.kaushik-naik', module: 'TAndroidLame'
    exclude group: 'javazoom', module: 'jlayer'
}
android.packagingOptions.jniLibs.pickFirsts.add('**/libNitroModules.so')
`;

module.exports = (config) =>
  withAppBuildGradle(config, (gradle) => {
    const { contents } = gradle.modResults;
    if (!contents.includes(PLACE))
      throw new Error('The build file looks different: find a new place for what videos need.');
    if (!contents.includes(SETTINGS)) gradle.modResults.contents = contents.replace(PLACE, SETTINGS + PLACE);
    return gradle;
  });
