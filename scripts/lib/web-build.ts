import { bundlerEnv, run } from './run';
import { buildWhenChanged } from './sources';

/** Another folder can be set, so that several builds of the same checkout do not collide. */
const WEB_DIR = process.env.WEB_DIR ?? 'dist/web';

/**
 * Builds the web client if its sources changed since the last build, and returns its folder. A release is always built,
 * with the settings in `.env`.
 */
export async function buildWeb(isRelease = false): Promise<string> {
  // The browser tests need the developer page with the phone's services, which a release does not include. Set for this
  // process, because `buildWhenChanged` compares the variables, too.
  if (!isRelease) process.env.EXPO_PUBLIC_DEV_PAGES = '1';
  await buildWhenChanged(WEB_DIR, isRelease, async () => {
    console.log('Building the web client ...');
    await run('npx', ['expo', 'export', '--platform', 'web', '--output-dir', WEB_DIR], {
      env: { ...bundlerEnv, EXPO_NO_DOTENV: isRelease ? '0' : '1' },
    });
  });
  return WEB_DIR;
}
