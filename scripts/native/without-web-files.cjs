// Leaves out files that are packed with the page for effects, but belong to the web client: fonts, another
// player, and source maps.
const { withAppBuildGradle } = require('expo/config-plugins');

const IGNORED = "ignoreAssetsPattern '";

module.exports = (config) =>
  withAppBuildGradle(config, (gradle) => {
    const { contents } = gradle.modResults;
    if (!contents.includes(IGNORED))
      throw new Error('The build file looks different: find a new place to leave files out.');
    if (!contents.includes('!*.wasm'))
      gradle.modResults.contents = contents.replace(IGNORED, `${IGNORED}!*.map:!*.wasm:!*.woff2:`);
    return gradle;
  });
