// Changes the build file of the Android application, and Gradle's settings.
const { withAppBuildGradle, withGradleProperties } = require('expo/config-plugins');

// For a release, Gradle also checks the code of each library. With the 512 MB for classes that Expo allows, it runs out of memory.
const MEMORY = '-Xmx4096m -XX:MaxMetaspaceSize=1536m';

// The bundler packs the web client's fonts, animation player and source maps with the web page that plays effects on the phone,
// which does not need them. The engine for PAG files is a .wasm file, too, so only the animation player's is named here.
const IGNORED = "ignoreAssetsPattern '";
const WEB_FILES = '!*.map:!dotlottie-player.wasm:!*.woff2:';

// `react-native-compressor`, which converts videos, also converts sounds, with two libraries that are left out, as the
// application doesn't use that. Whoever distributes them has to follow their licences: the GPL, which demands the source of
// the whole application, and the LGPL. And it may bring a second copy of Nitro's library, which would end the build.
const DEPENDENCIES = '\ndependencies {';
const FOR_VIDEOS = `
configurations.configureEach {
    exclude group: 'com.github.kaushik-naik', module: 'TAndroidLame'
    exclude group: 'javazoom', module: 'jlayer'
}
android.packagingOptions.jniLibs.pickFirsts.add('**/libNitroModules.so')
`;

const withMemory = (config) =>
  withGradleProperties(config, (properties) => {
    properties.modResults = properties.modResults.map((line) =>
      line.key === 'org.gradle.jvmargs' ? { ...line, value: MEMORY } : line,
    );
    return properties;
  });

module.exports = (config) =>
  withAppBuildGradle(withMemory(config), (gradle) => {
    const insert = (text, place, changed) => {
      const { contents } = gradle.modResults;
      if (contents.includes(text)) return;
      if (!contents.includes(place)) throw new Error(`Expo's template no longer contains "${place.trim()}".`);
      gradle.modResults.contents = contents.replace(place, changed);
    };
    insert(WEB_FILES, IGNORED, IGNORED + WEB_FILES);
    insert(FOR_VIDEOS, DEPENDENCIES, FOR_VIDEOS + DEPENDENCIES);
    return gradle;
  });
