import { bundlerEnv, run } from './run';
import { buildWhenChanged } from './sources';

/** Several people at one tree build into folders of their own. */
const WEB_DIR = process.env.WEB_DIR ?? 'dist/web';

/** Builds the web client when its sources changed since the last build, and tells where it lies. */
export async function buildWeb(isForced = false): Promise<string> {
  await buildWhenChanged(WEB_DIR, isForced, async () => {
    console.log('Building the web client ...');
    // A journey tries the services of the phone on their page below /dev/, which a release does not carry.
    await run('npx', ['expo', 'export', '--platform', 'web', '--output-dir', WEB_DIR], {
      env: { ...bundlerEnv, EXPO_PUBLIC_DEV_PAGES: '1' },
    });
  });
  return WEB_DIR;
}
