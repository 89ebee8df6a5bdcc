import { bundlerEnv, run } from './run';
import { buildWhenChanged } from './sources';

/** Another folder can be set, so that several builds of the same checkout do not collide. */
const WEB_DIR = process.env.WEB_DIR ?? 'dist/web';

/** Builds the web client if its sources changed since the last build, and returns its folder. */
export async function buildWeb(isForced = false): Promise<string> {
  await buildWhenChanged(WEB_DIR, isForced, async () => {
    console.log('Building the web client ...');
    // The browser tests need the developer page with the phone's services, which a release does not include.
    await run('npx', ['expo', 'export', '--platform', 'web', '--output-dir', WEB_DIR], {
      env: { ...bundlerEnv, EXPO_PUBLIC_DEV_PAGES: '1' },
    });
  });
  return WEB_DIR;
}
