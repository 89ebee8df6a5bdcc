const { getDefaultConfig } = require('expo/metro-config');
const { withSharedCode } = require('./scripts/bundler/share-code.cjs');

const config = getDefaultConfig(__dirname);

// The backend stand-in, the journeys and build results are no part of the application.
const root = __dirname.replace(/[.*+?^${}()|[\]\\]/g, '\\$&');
config.resolver.blockList = [new RegExp(`^${root}/(sandbox|e2e|dist|\\.ci)/`), /\.test\.tsx?$/];

// A module runs when something of it is first used: most of them are no part of the first screen.
config.transformer.getTransformOptions = async () => ({
  transform: { experimentalImportSupport: true, inlineRequires: true },
});

config.serializer.customSerializer = withSharedCode(config.serializer.customSerializer);

// Transformed files are kept with the values of the build's variables in them: other values, other files.
const buildVariables = Object.entries(process.env).filter(([name]) => name.startsWith('EXPO_PUBLIC_'));
config.cacheVersion = JSON.stringify(buildVariables.sort());

module.exports = config;
