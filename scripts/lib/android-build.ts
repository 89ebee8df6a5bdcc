import { readdirSync } from 'node:fs';
import { join } from 'node:path';
import { bundlerEnv, run } from './run';
import { buildWhenChanged } from './sources';

/** Several people at one tree build into folders of their own. */
const ANDROID_DIR = process.env.ANDROID_DIR ?? 'dist/android';

/** Builds the bundle of a release when its sources changed, and tells where it lies. It is not compiled yet. */
export async function buildAndroid(isForced = false): Promise<string> {
  await buildWhenChanged(ANDROID_DIR, isForced, async () => {
    console.log('Building the Android bundle ...');
    await run(
      'npx',
      ['expo', 'export', '--platform', 'android', '--no-bytecode', '--output-dir', ANDROID_DIR],
      {
        // The bundler hands only variables with its own prefix on to the application.
        env: { ...bundlerEnv, EXPO_PUBLIC_APP_DISTRIBUTION: process.env.APP_DISTRIBUTION ?? 'play' },
      },
    );
  });
  const folder = join(ANDROID_DIR, '_expo/static/js/android');
  return join(folder, readdirSync(folder).find((name) => name.endsWith('.js'))!);
}
