// Keeps the web client's fonts, animation player and source maps out of the Android application. The bundler packs them
// with the web page that plays effects on the phone, which does not need them. The engine for PAG files is a .wasm file,
// too, so only the animation player's is named here.
const { withAppBuildGradle } = require('expo/config-plugins');

const IGNORED = "ignoreAssetsPattern '";

module.exports = (config) =>
  withAppBuildGradle(config, (gradle) => {
    const { contents } = gradle.modResults;
    if (!contents.includes(IGNORED))
      throw new Error('The build file looks different: find a new place to leave files out.');
    if (!contents.includes('!*.woff2'))
      gradle.modResults.contents = contents.replace(
        IGNORED,
        `${IGNORED}!*.map:!dotlottie-player.wasm:!*.woff2:`,
      );
    return gradle;
  });
