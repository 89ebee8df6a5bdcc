import { execFileSync } from 'node:child_process';
import { cpSync, mkdirSync, mkdtempSync, readdirSync, rmSync, symlinkSync } from 'node:fs';
import { createRequire } from 'node:module';
import { tmpdir } from 'node:os';
import { join, relative, resolve } from 'node:path';
import { bundlerEnv } from './run';

/** The changes that the Android project makes in the sources of libraries. */
export const { CHANGES }: { CHANGES: { library: string; file: string }[] } = createRequire(import.meta.url)(
  '../native/with-changed-libraries.cjs',
);
const changedLibraries = new Set(CHANGES.map(({ library }) => library));

/**
 * Generates the Android project in a temporary folder. The libraries whose sources it changes are copied there, so that those
 * of this checkout stay as they are. It needs no Android SDK.
 */
export function generateAndroidProject() {
  const root = mkdtempSync(join(tmpdir(), 'tavrio-android-'));
  for (const name of ['package.json', 'app.json', 'app.config.js']) cpSync(name, join(root, name));
  for (const name of ['assets', 'modules', 'scripts']) symlinkSync(resolve(name), join(root, name));
  mkdirSync(join(root, 'node_modules'));
  for (const name of readdirSync('node_modules')) {
    const source = resolve('node_modules', name);
    const library = join(root, 'node_modules', name);
    if (!changedLibraries.has(name)) symlinkSync(source, library);
    else
      cpSync(source, library, {
        recursive: true,
        filter: (path) => !['ios', 'local-maven-repo', 'prebuilds'].includes(relative(source, path)),
      });
  }

  const run = (...args: string[]) =>
    execFileSync('npx', args, {
      cwd: root,
      env: { ...process.env, ...bundlerEnv },
      encoding: 'utf8',
      stdio: ['ignore', 'pipe', 'inherit'],
      maxBuffer: 64 * 1024 * 1024,
    });
  run('expo', 'prebuild', '--platform', 'android', '--no-install');
  return { root, run, remove: () => rmSync(root, { recursive: true, force: true }) };
}
