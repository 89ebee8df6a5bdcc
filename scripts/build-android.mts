// The Android bundle as Hermes bytecode. Fails when it grows past what a cheap phone should load.
import { readdirSync, statSync } from 'node:fs';
import { join } from 'node:path';
import { bundlerEnv, run } from './lib/run';

const OUT = 'dist/android';
const LIMIT_MB = 15;

// The bundler hands only variables with its own prefix on to the application.
const distribution = process.env.APP_DISTRIBUTION ?? 'play';
await run('npx', ['expo', 'export', '--platform', 'android', '--output-dir', OUT], {
  env: { ...bundlerEnv, EXPO_PUBLIC_APP_DISTRIBUTION: distribution },
});

const bytecode = readdirSync(OUT, { recursive: true, encoding: 'utf8' }).filter((name) =>
  name.endsWith('.hbc'),
);
if (bytecode.length === 0) throw new Error('The export holds no Hermes bytecode');
const megabytes = bytecode.reduce((sum, name) => sum + statSync(join(OUT, name)).size, 0) / 1024 / 1024;
console.log(`Hermes bytecode: ${megabytes.toFixed(1)} MB (limit ${LIMIT_MB} MB)`);
if (megabytes > LIMIT_MB) process.exit(1);
