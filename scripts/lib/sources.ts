import { createHash } from 'node:crypto';
import { existsSync, readdirSync, readFileSync, statSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';

// Everything that ends up in the application.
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
  const { APP_DISTRIBUTION = 'play', ...variables } = process.env;
  // The bundler writes the values of these variables into the application.
  const built = Object.entries(variables).filter(([name]) => name.startsWith('EXPO_PUBLIC_'));
  const hash = createHash('sha256').update(JSON.stringify([APP_DISTRIBUTION, ...built.sort()]));
  for (const root of SOURCES) {
    for (const file of filesBelow(root)) {
      if (/\.test\.tsx?$/.test(file)) continue;
      hash.update(file).update(readFileSync(file));
    }
  }
  return hash.digest('hex');
}

/** Builds into `folder` if the sources changed since the last build there. */
export async function buildWhenChanged(folder: string, isForced: boolean, build: () => Promise<void>) {
  const stamp = join(folder, '.sources');
  const hash = sourceHash();
  if (!isForced && existsSync(stamp) && readFileSync(stamp, 'utf8') === hash) return;
  await build();
  writeFileSync(stamp, hash);
}
