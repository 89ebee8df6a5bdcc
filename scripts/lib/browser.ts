import { chromium } from '@playwright/test';
import { chromiumPath, quietChromium } from '../../e2e/support/chromium';
import { run } from './run';

const DEBIAN_PACKAGES = 'chromium-headless-shell fonts-noto-core fonts-noto-color-emoji';

const starts = () =>
  chromium.launch({ executablePath: chromiumPath(), args: quietChromium }).then(
    (browser) => browser.close().then(() => true),
    () => false,
  );

/** Makes sure that there is a browser to test with: installs one if there is none. */
export async function needBrowser(): Promise<void> {
  if (await starts()) return;
  const broken = chromiumPath();
  if (broken) throw new Error(`${broken} does not start. Set CHROMIUM_PATH to another Chromium.`);

  console.log('There is no browser to test with. Installing one ...');
  // Only root can install the libraries that a browser needs, so others have to have them.
  const isRoot = process.getuid?.() === 0;
  const withApt = `apt-get update && apt-get install -y --no-install-recommends ${DEBIAN_PACKAGES}`;
  const ways = [
    ...(isRoot ? [['sh', '-c', `(${withApt}) >/dev/null`]] : []),
    ['npx', 'playwright', 'install', ...(isRoot ? ['--with-deps'] : []), '--only-shell', 'chromium'],
  ];
  for (const [command = '', ...args] of ways) {
    await run(command, args, { env: { DEBIAN_FRONTEND: 'noninteractive' } }).catch(() => {});
    if (await starts()) return;
  }
  throw new Error(
    'There is no browser to test with. Install Chromium (on Debian: apt-get install chromium-headless-shell), or set CHROMIUM_PATH.',
  );
}
