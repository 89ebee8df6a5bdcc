const transformed = [
  '(jest-)?react-native',
  '@react-native(-community)?',
  'expo(nent)?',
  '@expo(nent)?/.*',
  '@expo-google-fonts/.*',
  'react-navigation',
  '@react-navigation/.*',
  '@shopify/.*',
  'livekit-client',
  '@livekit/.*',
  'lottie-react-native',
  'nitro-core',
  'standard-navigation',
];

const { transform } = require('jest-expo/android/jest-preset');
const SCRIPTS = '\\.[jt]sx?$';
const [babel, { caller }] = transform[SCRIPTS];

module.exports = {
  preset: 'jest-expo/android',
  testEnvironment: '<rootDir>/scripts/jest/phone.js',
  // Some tests work with the whole sandbox, on machines that are busy with others.
  testTimeout: 60_000,
  // Else each grows to more than a gigabyte, most of it long unused.
  workerIdleMemoryLimit: '600MB',
  // Components are tested as they ship: through the React Compiler.
  transform: { ...transform, [SCRIPTS]: [babel, { caller: { ...caller, supportsReactCompiler: true } }] },
  resolver: 'react-native-worklets/jest/resolver.js',
  setupFiles: ['<rootDir>/scripts/jest/setup.ts'],
  testMatch: ['**/*.test.ts', '**/*.test.tsx'],
  testPathIgnorePatterns: ['/node_modules/', '<rootDir>/e2e/', '<rootDir>/dist/'],
  transformIgnorePatterns: [`node_modules/(?!(.pnpm/|${transformed.join('|')}))`],
  moduleNameMapper: {
    '^@/(.*)$': '<rootDir>/$1',
    '^react-native-nitro-modules$': '<rootDir>/scripts/jest/nitro-modules.ts',
  },
};
