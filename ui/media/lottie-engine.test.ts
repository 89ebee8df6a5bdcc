import { readFileSync } from 'node:fs';

test('serves browsers the engine of the installed player', () => {
  const installed = require.resolve('@lottiefiles/dotlottie-web/dist/dotlottie-player.wasm');
  expect(readFileSync('public/dotlottie-player.wasm').equals(readFileSync(installed))).toBe(true);
});
