// The page that plays effects is packed with all that the web client has beside it: fonts, another player, and the page's source.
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
