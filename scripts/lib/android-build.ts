import { readdirSync } from 'node:fs';
import { join } from 'node:path';
import { bundlerEnv, run } from './run';
import { buildWhenChanged } from './sources';

/** Another folder can be set, so that several builds of the same checkout do not collide. */
const ANDROID_DIR = process.env.ANDROID_DIR ?? 'dist/android';

/**
 * Builds the release bundle if its sources changed, and returns its path. It is still JavaScript, not
 * bytecode.
 */
export async function buildAndroid(isForced = false): Promise<string> {
  await buildWhenChanged(ANDROID_DIR, isForced, async () => {
    console.log('Building the Android bundle ...');
    await run(
      'npx',
      ['expo', 'export', '--platform', 'android', '--no-bytecode', '--output-dir', ANDROID_DIR],
      { env: bundlerEnv },
    );
  });
  const folder = join(ANDROID_DIR, '_expo/static/js/android');
  return join(folder, readdirSync(folder).find((name) => name.endsWith('.js'))!);
}
