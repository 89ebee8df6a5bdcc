import { createHash } from 'node:crypto';
import { existsSync, readdirSync, readFileSync, statSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { bundlerEnv, run } from './run';

/** Several people at one tree build into folders of their own. */
const WEB_DIR = process.env.WEB_DIR ?? 'dist/web';
const STAMP = join(WEB_DIR, '.sources');

// Everything that ends up in the web client.
const SOURCES = [
  'app',
  'assets',
  'config',
  'features',
  'hooks',
  'lib',
  'locales',
  'modules',
  'shared',
  'store',
  'ui',
  'app.config.js',
  'app.json',
  'babel.config.js',
  'index.ts',
  'metro.config.js',
  'package-lock.json',
  'public',
  'scripts/bundler',
];

function* filesBelow(path: string): Generator<string> {
  if (!existsSync(path)) return;
  if (statSync(path).isFile()) yield path;
  else for (const name of readdirSync(path).sort()) yield* filesBelow(join(path, name));
}

function sourceHash() {
  const hash = createHash('sha256');
  for (const root of SOURCES) {
    for (const file of filesBelow(root)) {
      if (/\.test\.tsx?$/.test(file)) continue;
      hash.update(file).update(readFileSync(file));
    }
  }
  return hash.digest('hex');
}

/** Builds the web client when its sources changed since the last build. */
export async function buildWeb(force = false) {
  const hash = sourceHash();
  if (!force && existsSync(STAMP) && readFileSync(STAMP, 'utf8') === hash) return;
  console.log('Building the web client ...');
  // A journey tries the services of the phone on their page below /dev/, which a release does not carry.
  await run('npx', ['expo', 'export', '--platform', 'web', '--output-dir', WEB_DIR], {
    env: { ...bundlerEnv, EXPO_PUBLIC_DEV_PAGES: '1' },
  });
  writeFileSync(STAMP, hash);
}
