const { getDefaultConfig } = require('expo/metro-config');
const { withSharedCode } = require('./scripts/bundler/share-code.cjs');

const config = getDefaultConfig(__dirname);

// The backend stand-in, the journeys and build results are no part of the application.
const root = __dirname.replace(/[.*+?^${}()|[\]\\]/g, '\\$&');
config.resolver.blockList = [new RegExp(`^${root}/(sandbox|e2e|dist|\\.ci)/`), /\.test\.tsx?$/];

// What libraries bring along and nothing here runs on a phone, which loads the whole application in one file: React parts
// for video calls, an icon font, a second copy of the streams that are there already, motion for browsers, and ways to fly in.
const unused = [
  /^(@livekit\/components-react|expo-symbols|web-streams-polyfill)$/,
  /^\.\.\/layoutReanimation\/web(\/domUtils)?$/,
  /^\.\/(Bounce|Flip|Lightspeed|Pinwheel|Roll|Rotate|Slide|Stretch)$/,
];
const bringers = /\/node_modules\/(@livekit\/react-native|expo-router|react-native-reanimated)\//;
config.resolver.resolveRequest = (context, name, platform) => {
  if (platform !== 'web' && bringers.test(context.originModulePath) && unused.some((kind) => kind.test(name)))
    return { type: 'empty' };
  // One reader of addresses is enough: the one that Expo has installed already.
  const wanted = name === 'whatwg-url-without-unicode' ? 'whatwg-url-minimum' : name;
  return context.resolveRequest(context, wanted, platform);
};

// A module runs when something of it is first used: most of them are no part of the first screen.
config.transformer.getTransformOptions = async () => ({
  transform: { experimentalImportSupport: true, inlineRequires: true },
});

config.serializer.customSerializer = withSharedCode(config.serializer.customSerializer);

// Transformed files are kept with the values of the build's variables in them: other values, other files.
const buildVariables = Object.entries(process.env).filter(([name]) => name.startsWith('EXPO_PUBLIC_'));
config.cacheVersion = JSON.stringify(buildVariables.sort());

module.exports = config;
