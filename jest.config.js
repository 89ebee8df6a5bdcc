/** Packages whose published code Node.js can't run until Babel has transformed it. */
const transformedPackages = [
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
  // Some tests run the whole sandbox, while other tests keep the machine busy.
  testTimeout: 60_000,
  // Workers that use more are restarted. Otherwise each would grow to more than a gigabyte.
  workerIdleMemoryLimit: '600MB',
  // Components are tested as they ship: through the React Compiler.
  transform: { ...transform, [SCRIPTS]: [babel, { caller: { ...caller, supportsReactCompiler: true } }] },
  resolver: 'react-native-worklets/jest/resolver.js',
  setupFiles: ['<rootDir>/scripts/jest/setup.ts'],
  testMatch: ['**/*.test.ts', '**/*.test.tsx'],
  testPathIgnorePatterns: ['/node_modules/', '<rootDir>/e2e/', '<rootDir>/dist/'],
  transformIgnorePatterns: [`node_modules/(?!(.pnpm/|${transformedPackages.join('|')}))`],
  moduleNameMapper: {
    '^@/(.*)$': '<rootDir>/$1',
    '^react-native-nitro-modules$': '<rootDir>/scripts/jest/nitro-modules.ts',
  },
};
