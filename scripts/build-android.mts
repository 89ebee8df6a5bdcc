// Builds the Android bundle as Hermes bytecode, as in a release. Fails when it becomes too large for a cheap
// phone.
import { readFileSync, writeFileSync } from 'node:fs';
import { buildHermesBundleAsync } from '@expo/metro-config/build/serializer/exportHermes';
import { buildAndroid } from './lib/android-build';

/** This includes about 3 MB of debug information, which a release keeps in a separate file. */
const LIMIT_MB = 16;

const bundle = await buildAndroid(process.argv.includes('--force'));
// Tests run the JavaScript, and needn't wait for the compiler, which takes a minute.
if (process.argv.includes('--no-bytecode')) process.exit();
const code = readFileSync(bundle, 'utf8');
const { hbc } = await buildHermesBundleAsync({
  projectRoot: process.cwd(),
  filename: bundle,
  code,
  map: null,
  minify: true,
});
writeFileSync(bundle.replace(/js$/, 'hbc'), hbc);
const megabytes = hbc.length / 1024 / 1024;
console.log(`Hermes bytecode: ${megabytes.toFixed(1)} MB (limit ${LIMIT_MB} MB)`);
if (megabytes > LIMIT_MB) process.exit(1);
