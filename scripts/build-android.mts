// The Android bundle as a release has it: Hermes bytecode. Fails when it grows past what a cheap phone should load.
import { readFileSync, writeFileSync } from 'node:fs';
import { buildHermesBundleAsync } from '@expo/metro-config/build/serializer/exportHermes';
import { buildAndroid } from './lib/android-build';

/** With what errors need to name their lines. A release keeps that, some 3 MB, in a file of its own beside the application. */
const LIMIT_MB = 15;

const bundle = await buildAndroid(process.argv.includes('--force'));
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
