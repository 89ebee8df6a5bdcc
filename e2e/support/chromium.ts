import { existsSync } from 'node:fs';
import { delimiter, join } from 'node:path';

// The headless shell comes first: it draws no window of its own, which saves a third of the work.
const names = [
  'chromium-headless-shell',
  'chromium',
  'chromium-browser',
  'google-chrome',
  'google-chrome-stable',
];

/** Finds the browser to test with: CHROMIUM_PATH, or else the first one on the PATH. */
export function chromiumPath(): string {
  const fromPath = (process.env.PATH ?? '')
    .split(delimiter)
    .flatMap((folder: string) => names.map((name) => join(folder, name)))
    .find(existsSync);
  const found = process.env.CHROMIUM_PATH ?? fromPath;
  if (!found)
    throw new Error(
      'No Chromium: install it (Debian: apt-get install chromium-headless-shell) or set CHROMIUM_PATH.',
    );
  return found;
}

/** The arguments for a test browser. Its traffic stays on this machine, and it has a fake microphone and camera. */
export const quietChromium = [
  '--disable-quic',
  '--disable-background-networking',
  '--disable-component-update',
  '--disable-sync',
  '--no-first-run',
  '--allow-loopback-in-peer-connection',
  '--disable-features=WebRtcHideLocalIpsWithMdns,OptimizationHints,MediaRouter',
  '--use-fake-ui-for-media-stream',
  '--use-fake-device-for-media-stream',
  '--autoplay-policy=no-user-gesture-required',
];
