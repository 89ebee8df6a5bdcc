// React Native still asks the renderer of its old architecture for a few things, which the one that draws can tell as well.
// biome-ignore lint/suspicious/noReactNativeDeepImports: the bundler puts this file in the place of another one there
const { default: renderer } = require('react-native/Libraries/Renderer/shims/ReactFabric');

module.exports = { default: { ...renderer, unstable_batchedUpdates: (work, value) => work(value) } };
